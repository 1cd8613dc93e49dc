import { useMemo } from "react";

import { RefundReason } from "@/api/enums";
import type { Reservation } from "@/features/booking";

export const reasons: readonly RefundReason[] = [
  RefundReason.StoreClosed,
  RefundReason.LocationTooFar,
  RefundReason.CantFindStore,
  RefundReason.UncomfortableLocation,
  RefundReason.PaidWithCashInstead,
  RefundReason.FoundAnotherService,
  RefundReason.ExpectedLockers,
];

const lockerReasons: readonly RefundReason[] = [
  RefundReason.LockerUnavailable,
  RefundReason.CantFindLocker,
  RefundReason.UncomfortableLocation,
  RefundReason.LocationTooFar,
  RefundReason.WrongNumberOfLockerDoors,
  RefundReason.MyBagsCannotFitInTheLocker,
  RefundReason.FoundAnotherService,
];

function shuffle<Item>(items: readonly Item[]) {
  const shuffled = [...items];
  for (let last = shuffled.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [shuffled[last], shuffled[other]] = [shuffled[other] as Item, shuffled[last] as Item];
  }
  return shuffled;
}

interface Booking {
  reservationSource: Reservation["reservationSource"];
  isLockerReservation: boolean;
}

/** The order is random, or the first reasons would be picked too often. */
export function useCancellationReasons({ reservationSource, isLockerReservation }: Booking) {
  const isPartnerAcquired = reservationSource === "PARTNER_ACQUIRED";
  return useMemo((): RefundReason[] => {
    if (isLockerReservation) return [...shuffle(lockerReasons), RefundReason.Other];
    if (isPartnerAcquired) {
      return [RefundReason.WrongDates, RefundReason.ExpectedLockers, RefundReason.Other];
    }
    return [RefundReason.WrongDates, ...shuffle(reasons), RefundReason.Other];
  }, [isPartnerAcquired, isLockerReservation]);
}
