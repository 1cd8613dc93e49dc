import { ProductType } from "@/api/enums";
import type { Reservation } from "@/features/booking";
import { notEmpty } from "@tarvik/utils/notEmpty";

export type Locker = NonNullable<NonNullable<Reservation["lockers"]>[number]>;

const SIZES: readonly unknown[] = [
  ProductType.LockerSmall,
  ProductType.LockerMedium,
  ProductType.LockerLarge,
  ProductType.LockerExtralarge,
];

/** The largest free door that is larger than the customer's own. */
export const getLargerSize = <Size extends { size: ProductType; availability: number }>(
  sizes: readonly Size[],
  own: Locker["type"],
): Size | undefined =>
  sizes
    .filter(
      ({ size, availability }) => availability > 0 && SIZES.indexOf(size) > SIZES.indexOf(own),
    )
    .sort((a, b) => SIZES.indexOf(b.size) - SIZES.indexOf(a.size))[0];

const otherDoors = ({ lockers }: Pick<Reservation, "lockers">, own: Locker) =>
  (lockers ?? [])
    .filter(notEmpty)
    .filter(({ externalReservationId }) => externalReservationId !== own.externalReservationId);

/** Whether no other door waits to be filled or, at a pick-up, to be emptied. */
export const isLastDoor = (
  reservation: Pick<Reservation, "lockers">,
  own: Locker,
  isPickup: boolean,
) =>
  otherDoors(reservation, own).every(
    ({ status }) =>
      status === "CANCELLED" || status === "CHECKED_OUT" || (status === "CHECKED_IN" && !isPickup),
  );

/**
 * What to offer if the bags don't fit. A booking can't move to another store once one of its doors
 * has been used, so the support team has to help.
 */
export function howToFit(
  reservation: Pick<Reservation, "lockers">,
  own: Locker,
  hasOffer: boolean,
) {
  const doors = (reservation.lockers ?? []).filter(notEmpty);
  if (hasOffer && doors.length === 1) return "largerDoor";
  const isBegun = otherDoors(reservation, own).some(
    ({ status }) => status === "CHECKED_IN" || status === "CHECKED_OUT",
  );
  return isBegun ? "support" : "otherStore";
}

const DROP_OFF_PREFIX = "TRVDPO";

/**
 * Returns the code as people type it at the locker. Only the locker's scanner reads the prefix,
 * too.
 */
export const toTypedCode = (code: string, isPickup: boolean) =>
  !isPickup && code.startsWith(DROP_OFF_PREFIX) ? code.slice(DROP_OFF_PREFIX.length) : code;

export const formatTimeAsMMSS = (seconds: number) =>
  [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, "0")).join(":");
