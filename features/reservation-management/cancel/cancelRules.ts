import { RefundReason } from "@/api/enums";
import { canMove, type Reservation } from "@/features/booking";
import { isPartnerAcquiredReservation } from "@/features/reservation";
import { isInEnum } from "@tarvik/utils/isInEnum";

/**
 * The text may come from a link, which may say anything: returns only reasons that the back end
 * knows.
 */
export const toRefundReason = (text: unknown) => (isInEnum(RefundReason, text) ? text : undefined);

/**
 * Returns the reason to send. If the booking already has one, that one counts, whatever the
 * customer picks.
 */
export function getEffectiveReason(
  { cancellationReason }: Pick<Reservation, "cancellationReason">,
  chosen: RefundReason | undefined,
  linked: RefundReason | undefined,
) {
  return toRefundReason(cancellationReason?.toUpperCase()) ?? chosen ?? linked;
}

const notSolvedElsewhere: readonly RefundReason[] = [
  RefundReason.PaidWithCashInstead,
  RefundReason.WrongBagNumber,
];

/** Whether to offer another store before the booking is cancelled. */
export function isMoveWorthwhile(
  reservation: Reservation,
  reason: RefundReason,
  openedDoors?: readonly string[],
) {
  return (
    canMove(reservation, openedDoors) &&
    !notSolvedElsewhere.includes(reason) &&
    !isPartnerAcquiredReservation(reservation)
  );
}

const alternatives = ["refund", "search", "intercom"] as const;
export type Alternative = (typeof alternatives)[number];

export const toAlternative = (text: unknown): Alternative =>
  alternatives.find((each) => each === text) ?? "search";
