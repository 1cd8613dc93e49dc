import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { getIPLocation } from "@tarvik/utils/getIPLocation";
import { withTimeout } from "@tarvik/utils/withTimeout";

const FIVE_MINUTES = 300_000;

export const ipLocationQuery = { queryKey: ["GetCurrentPosition", "ip"], queryFn: getIPLocation };

/** Finds the device's position by its IP address, and remembers it for five minutes. */
export const locateByIP = withTimeout({
  asyncFn: () =>
    queryCacheClient.fetchQuery({ ...ipLocationQuery, staleTime: FIVE_MINUTES, retry: false }),
  ms: 10_000,
  label: "getIPLocation",
});
