import { useQuery } from "@tanstack/react-query";
import { getIPLocation } from "@tarvik/utils/getIPLocation";

/**
 * Finds the device's location by its IP address, once until the app ends. Returns null if it is
 * unknown.
 */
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
