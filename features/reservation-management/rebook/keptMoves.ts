import type { RefundReason } from "@/api/enums";

export interface Move {
  reservationId: string;
  newStoreId: string;
  reason?: RefundReason;
  /** What the customer has paid for the booking so far, in hundredths. */
  paid?: number;
}

/** A move that was asked for, as the device keeps it. */
export interface KeptMove extends Move {
  sentAt: number;
  /** Where the booking is now. Absent as long as the answer hasn't come. */
  newId?: string;
  keptUntil?: number;
}

export const isOpen = ({ newId }: KeptMove) => newId === undefined;

export function readMoves(text: string | null, now = Date.now()): KeptMove[] {
  const kept: unknown = JSON.parse(text ?? "[]");
  const moves: KeptMove[] = Array.isArray(kept) ? kept : [];
  return moves.filter(({ keptUntil = Infinity }) => now < keptUntil);
}

/** Old id to the one that stands now, also over several moves. */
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
