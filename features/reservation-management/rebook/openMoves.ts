import { createZustandStore } from "@tarvik/storage/createZustandStore";

import { createKeptMoves, isOpen, whereMoved } from "./keptMoves";

export const keptMoves = createKeptMoves({ now: Date.now });

/** Reads what the device has stored about moved bookings. */
export async function readKept() {
  const moves = await keptMoves.read();
  return { movedTo: whereMoved(moves), hasOpen: moves.some(isOpen) };
}

interface Found {
  newId: string;
  /** How much the customer gets as credits, in hundredths. */
  back: number;
  currency: string | null | undefined;
}

interface State {
  /** Bookings whose moves have no answer yet. Absent until the device's storage has been read. */
  openIds: readonly string[] | undefined;
  /** The app is asking the back end about them right now. */
  isSeeking: boolean;
  /** Maps the id of each moved booking to its current one, as far as the device knows. */
  movedTo: Readonly<Record<string, string>>;
  /** The moved bookings that the last search has found. */
  found: readonly Found[];
}

/**
 * Keep this file small. Lists and pages load it to find out whether a cancelled booking was in fact
 * moved.
 */
export const useOpenMoves = createZustandStore<State>({
  name: "useOpenMoves",
  initializer: () => ({ openIds: undefined, isSeeking: false, movedTo: {}, found: [] }),
});
