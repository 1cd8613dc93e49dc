import type { RefundReason } from "@/api/enums";
import { createKeptValue } from "@tarvik/storage/keptValue";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";

export interface Move {
  reservationId: string;
  newStoreId: string;
  reason?: RefundReason;
  /** What the customer has paid for the booking so far, in hundredths. */
  paid?: number;
}

/** A move that the customer has asked for, as the device stores it. */
export interface KeptMove extends Move {
  sentAt: number;
  /** The booking's id at the new store. Absent until the back end has answered. */
  newId?: string;
  keptUntil?: number;
}

interface Device extends Pick<Parameters<typeof createKeptValue>[0], "read" | "write" | "report"> {
  now: () => number;
}

/** The device's note of the moves. A test passes `read` and `write` to keep it elsewhere. */
export const createKeptMoves = ({ now, ...device }: Device) =>
  createKeptValue<KeptMove[]>({
    key: PersistencyKeys.OPEN_MOVES,
    empty: [],
    prune: (moves) => moves.filter(({ keptUntil = Infinity }) => now() < keptUntil),
    ...device,
  });

export type KeptMoves = ReturnType<typeof createKeptMoves>;

export const isOpen = ({ newId }: KeptMove) => newId === undefined;

/** Maps the id of each moved booking to its current one, even after several moves. */
export function whereMoved(moves: readonly KeptMove[]): Record<string, string> {
  const next = new Map(moves.map(({ reservationId, newId }) => [reservationId, newId]));
  const last = (id: string, steps = moves.length): string => {
    const newId = next.get(id);
    return newId && steps > 0 ? last(newId, steps - 1) : id;
  };
  return Object.fromEntries(
    moves.filter((move) => !isOpen(move)).map(({ reservationId: id }) => [id, last(id)]),
  );
}
