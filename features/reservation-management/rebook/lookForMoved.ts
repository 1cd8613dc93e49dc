import { readKept, useOpenMoves } from "./openMoves";

/** Asks where moved bookings are, if any are missing. */
export async function lookForMoved() {
  try {
    const { movedTo, hasOpen } = await readKept();
    // Every screen about a booking asks; told nothing new, none is drawn again.
    if (JSON.stringify(movedTo) !== JSON.stringify(useOpenMoves.getState().movedTo)) {
      useOpenMoves.setState({ movedTo });
    }
    if (hasOpen) {
      const { followUpMoves } = await import("./followUpMoves");
      return await followUpMoves();
    }
  } catch {
    // Without the code or the storage there is nothing to wait for.
  }
  const { openIds, isSeeking } = useOpenMoves.getState();
  if (openIds?.length !== 0 || isSeeking) useOpenMoves.setState({ openIds: [], isSeeking: false });
}

/** Finds out first what became of a move without an answer. */
export async function isMovedAway(reservationId: string) {
  await lookForMoved();
  return reservationId in useOpenMoves.getState().movedTo;
}
