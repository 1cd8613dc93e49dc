import { ReservationSource } from "@/api/enums";
import { hasSupport } from "@tarvik/intercom/support";

interface Request {
  partnershipInfo?: { freeDays?: number | null } | null;
  reservationSource?: ReservationSource | null;
  /** Hundredths of the currency unit. */
  serviceFee: number;
}

/** If a partner's guests store for free, only the service fee pays for insurance and support. */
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
