import { ReservationSource } from "@/api/enums";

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
  return { includedInsurance: isIncluded, includedSupport: isIncluded };
}
