import { RefundReason } from "@/api/enums";
import { canMove, type Reservation } from "@/features/booking";
import { isPartnerAcquiredReservation } from "@/features/reservation";
import { isInEnum } from "@tarvik/utils/isInEnum";

/** Only what the back end knows: in a link anything may stand. */
export const toRefundReason = (text: unknown) => (isInEnum(RefundReason, text) ? text : undefined);

/** A booking that carries a reason keeps it, whatever is picked. */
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

/** Whether another store would help before the booking is given up. */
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
