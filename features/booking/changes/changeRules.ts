import type { GetReservationQuery } from "@/api/generated/types";

import { isLocker } from "../dates/reservationDates";
import { whereAreBags } from "../dates/whereAreBags";

type Reservation = NonNullable<GetReservationQuery["reservation"]>;
type Changeable = Pick<
  Reservation,
  "checkInMethod" | "checkedInAt" | "checkedOutAt" | "payments" | "status"
> &
  Partial<Pick<Reservation, "checkInSource" | "lockers">>;

/** Some of it is, or was, to be paid at the store's counter. */
export const isPaidWithDirectPayment = ({ payments }: Pick<Reservation, "payments">) =>
  payments?.some((payment) => payment?.paymentProvider === "store");

export const PaidWith = {
  /** Nothing, or at the counter. */
  DirectPayment: "direct payment - did not pay",
  Credits: "credits",
  PartiallyWithCredits: "partially with credits",
  CardOrWallet: "card/wallet",
} as const;
export type PaidWith = (typeof PaidWith)[keyof typeof PaidWith];

export function getPaidWith(reservation: Partial<Pick<Reservation, "payments">>): PaidWith {
  const { payments } = reservation;
  if (!payments) return PaidWith.CardOrWallet;
  const isAllFrom = (provider: string) =>
    payments.every((payment) => payment?.paymentProvider === provider);
  if (isAllFrom("store")) return PaidWith.DirectPayment;
  if (isAllFrom("credits")) return PaidWith.Credits;
  const paid = payments.filter((payment) => (payment?.amount ?? 0) > 0);
  const inCredits = paid.filter((payment) => payment?.paymentProvider === "credits");
  return inCredits.length > 0 && inCredits.length < paid.length
    ? PaidWith.PartiallyWithCredits
    : PaidWith.CardOrWallet;
}

export type WayToCancel =
  /** It is cancelled, or about to be: what comes back is all there is to say. */
  | "result"
  /** Nothing left to cancel. */
  | "none"
  /** Only a person can help. */
  | "help"
  /** A person decides. */
  | "request"
  /** The store has the money: its counter does it. */
  | "counter"
  | "cancel";

export function howToCancel(reservation: Changeable): WayToCancel {
  const { checkInMethod, checkedInAt, checkedOutAt, status } = reservation;
  if (status === "CANCELLED" || status === "CANCELLATION_REQUESTED") return "result";
  if (status !== "CONFIRMED" || checkedOutAt) return "none";
  if (!checkedInAt) return "cancel";
  if (whereAreBags(reservation) !== "inside") return "request";
  if (isLocker(checkInMethod) || checkInMethod === "MANUAL") return "help";
  return isPaidWithDirectPayment(reservation) ? "counter" : "request";
}

/** Whether another store could take the bags: where nobody knows, their owner is asked first. */
export const canMove = (reservation: Changeable, openedDoors?: readonly string[]) =>
  ["cancel", "request"].includes(howToCancel(reservation)) &&
  whereAreBags(reservation, openedDoors) !== "inside";

export type WayToEdit =
  | "none"
  /** Only a person can help. */
  | "support"
  /** The store has the money: its counter does it. */
  | "counter"
  /** The bags are in the store: a later pick-up, and more bags. */
  | "pickUpAndMoreBags"
  | "datesAndMoreBags"
  | "datesAndBags";

export function howToEdit(reservation: Changeable): WayToEdit {
  const { checkInMethod, checkedInAt, checkedOutAt, status } = reservation;
  if (status !== "CONFIRMED" || checkedOutAt) return "none";
  if (isLocker(checkInMethod)) return "support";
  const isAtCounter = isPaidWithDirectPayment(reservation);
  if (checkedInAt) return isAtCounter ? "counter" : "pickUpAndMoreBags";
  return isAtCounter ? "datesAndMoreBags" : "datesAndBags";
}

interface Viewer {
  isOwner: boolean;
  /** Looks at it as others do, through a link that was sent around. */
  isSharedView: boolean;
}

/** What a booking's page offers to change. */
export function getChangeRules(reservation: Changeable, { isOwner, isSharedView }: Viewer) {
  const mayChange = isOwner && !isSharedView;
  const edit = howToEdit(reservation);
  const cancel = howToCancel(reservation);
  return {
    canEdit: mayChange && edit !== "none" && edit !== "support",
    canCancel: mayChange && ["cancel", "request", "counter"].includes(cancel),
    /** The store has the money: changes go over its counter, too. */
    isUpToStore: edit === "counter",
  };
}
