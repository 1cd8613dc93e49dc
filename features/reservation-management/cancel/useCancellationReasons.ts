import { useMemo } from "react";

import { RefundReason } from "@/api/enums";
import type { Reservation } from "@/features/booking";
import { shuffle } from "@tarvik/utils/shuffle";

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
