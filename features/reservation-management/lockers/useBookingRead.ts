import { useCallback } from "react";

import { useReservation } from "@/features/reservation";
import { sleep } from "@tarvik/utils/sleep";

const READ_MS = 5000;

/**
 * Loads the booking again, but waits only a short time: without a network, loading would last until
 * it is back.
 */
export function useBookingRead() {
  const { refetch } = useReservation();
  return useCallback(
    (longestMs = READ_MS) => Promise.race([refetch().catch(() => {}), sleep(longestMs)]),
    [refetch],
  );
}
