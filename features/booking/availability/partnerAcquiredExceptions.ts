import { ReservationSource } from "@/api/enums";
import { hasSupport } from "@tarvik/intercom/support";

interface Request {
  partnershipInfo?: { freeDays?: number | null } | null;
  reservationSource?: ReservationSource | null;
  /** Hundredths of the currency unit. */
  serviceFee: number;
}

/** Guests of a partner who store for free get protection and support with the service fee only. */
export function partnerAcquiredExceptions({
  partnershipInfo,
  reservationSource,
  serviceFee,
}: Request) {
  const isFree =
    reservationSource === ReservationSource.PartnerAcquired && Boolean(partnershipInfo?.freeDays);
  const isIncluded = !isFree || serviceFee > 0;
  return { includedInsurance: isIncluded, includedSupport: isIncluded && hasSupport() };
}
