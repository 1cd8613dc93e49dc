import { Persistency } from "@tarvik/storage/persistency";

import { OPEN_MOVES_KEY, useOpenMoves } from "./openMoves";

/** Asks where moved bookings are, if any are missing. */
export async function lookForMoved() {
  try {
    const kept = await Persistency.getItem(OPEN_MOVES_KEY);
    if (kept && kept !== "[]") {
      const { followUpMoves } = await import("./followUpMoves");
      return await followUpMoves();
    }
  } catch {
    // Without the code or the storage there is nothing to wait for.
  }
  const { openIds, isSeeking } = useOpenMoves.getState();
  // Every screen about a booking asks; told nothing new, none is drawn again.
  if (openIds?.length !== 0 || isSeeking) useOpenMoves.setState({ openIds: [], isSeeking: false });
}
