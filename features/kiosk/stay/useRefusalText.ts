import { StoreErrorMessage, useUnavailabilityStatus } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";

const { OutOfCapacity, StoreIsNotActive, InvalidReservationSource, PartnershipInfoRequired } =
  StoreErrorMessage;

/**
 * Says why the store refuses a stay. Guests stand in that store, so they are sent to its reception
 * and not to another one.
 */
export function useRefusalText(request: Parameters<typeof useUnavailabilityStatus>[0]) {
  const { t } = useTranslation();
  const { reasonCode, reasonMessage } = useUnavailabilityStatus(request);
  switch (reasonCode) {
    case OutOfCapacity:
      return t("kiosk.failure.full");
    case StoreIsNotActive:
    case InvalidReservationSource:
    case PartnershipInfoRequired:
      return t("kiosk.failure.closed");
    default:
      return reasonMessage;
  }
}
