import { useQuery } from "@tanstack/react-query";
import { getIPLocation } from "@tarvik/utils/getIPLocation";

/** Where the device's address is; null when that can't be told. Looked up once a run. */
export function useLocation() {
  const { data } = useQuery({
    queryKey: ["getIPLocation"],
    queryFn: () => getIPLocation().catch(() => null),
    staleTime: Infinity,
    gcTime: Infinity,
    retry: false,
  });
  return data;
}
