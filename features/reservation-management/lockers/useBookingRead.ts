import { useCallback } from "react";

import { useReservation } from "@/features/reservation";
import { sleep } from "@tarvik/utils/sleep";

const READ_MS = 5000;

/** Reads the booking again. Offline that would last until the line is back: nobody waits so long. */
export function useBookingRead() {
  const { refetch } = useReservation();
  return useCallback(
    (longestMs = READ_MS) => Promise.race([refetch().catch(() => {}), sleep(longestMs)]),
    [refetch],
  );
}
