import { createZustandStore } from "@tarvik/storage/createZustandStore";

export const OPEN_MOVES_KEY = "open_moves";

interface State {
  /** Bookings whose moves have no answer yet. Absent until the device has told. */
  openIds: readonly string[] | undefined;
  /** They are being asked about just now. */
  isSeeking: boolean;
  /** What became of bookings that were sought: old id to new one. */
  found: Readonly<Record<string, string>>;
}

/** Small, since lists and pages ask it before they call a booking cancelled. */
export const useOpenMoves = createZustandStore<State>({
  name: "useOpenMoves",
  initializer: () => ({ openIds: undefined, isSeeking: false, found: {} }),
});
