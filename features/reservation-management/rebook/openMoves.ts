import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { Persistency } from "@tarvik/storage/persistency";

import { isOpen, readMoves, whereMoved } from "./keptMoves";

export const OPEN_MOVES_KEY = "open_moves";

/** What the device knows of moved bookings. */
export async function readKept() {
  const moves = readMoves(await Persistency.getItem(OPEN_MOVES_KEY));
  return { movedTo: whereMoved(moves), hasOpen: moves.some(isOpen) };
}

interface Found {
  newId: string;
  /** What has become credits, in hundredths. */
  back: number;
  currency: string | null | undefined;
}

interface State {
  /** Bookings whose moves have no answer yet. Absent until the device has told. */
  openIds: readonly string[] | undefined;
  /** They are being asked about just now. */
  isSeeking: boolean;
  /** Old id to the one that stands in its place, as the device knows it. */
  movedTo: Readonly<Record<string, string>>;
  /** What the last search has brought to light. */
  found: readonly Found[];
}

/** Small, since lists and pages ask it before they call a booking cancelled. */
export const useOpenMoves = createZustandStore<State>({
  name: "useOpenMoves",
  initializer: () => ({ openIds: undefined, isSeeking: false, movedTo: {}, found: [] }),
});
