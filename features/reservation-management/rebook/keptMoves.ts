import type { RefundReason } from "@/api/enums";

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

export const isOpen = ({ newId }: KeptMove) => newId === undefined;

export function readMoves(text: string | null, now = Date.now()): KeptMove[] {
  const kept: unknown = JSON.parse(text ?? "[]");
  const moves: KeptMove[] = Array.isArray(kept) ? kept : [];
  return moves.filter(({ keptUntil = Infinity }) => now < keptUntil);
}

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
