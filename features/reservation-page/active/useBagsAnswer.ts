import { useQuery } from "@tanstack/react-query";

import type { Reservation } from "@/features/booking";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { createKeptValue } from "@tarvik/storage/keptValue";
import { PersistencyKeys } from "@tarvik/storage/persistency";
import { DAY_MS } from "@tarvik/utils/dateTime";

/** The keys are the ids of bookings, the values their pick-up times. */
type Answers = Partial<Record<string, string>>;

/**
 * For this long after the pick-up time, bags of which nobody knows may still be in the store.
 * Afterwards the app doesn't ask any more.
 */
export const LATE_MS = 30 * DAY_MS;

const kept = createKeptValue<Answers>({
  key: PersistencyKeys.BAGS_WITH_CUSTOMER,
  empty: {},
  prune: (answers) =>
    Object.fromEntries(
      Object.entries(answers).filter(([, end]) => Date.parse(end ?? "") + LATE_MS > Date.now()),
    ),
});

const queryKey = ["BagsWithCustomer"];

/**
 * Remembers that the customer has the bags, for stores that never report a pick-up. If the pick-up
 * time changes afterwards, the bags may have come back, so the answer no longer counts.
 */
export function useBagsAnswer({ id, checkOutDate }: Pick<Reservation, "id" | "checkOutDate">) {
  const { data } = useQuery(
    { queryKey, queryFn: kept.read, staleTime: Infinity, gcTime: Infinity },
    queryCacheClient,
  );
  return {
    /** Undefined until the device has looked. */
    areWithCustomer: data && data[id] !== undefined && data[id] === checkOutDate,
    sayWithCustomer: () => {
      const add = (answers: Answers) => ({ ...answers, [id]: checkOutDate ?? "" });
      queryCacheClient.setQueryData<Answers>(queryKey, (answers) => add(answers ?? {}));
      void kept.change(add);
    },
  };
}
