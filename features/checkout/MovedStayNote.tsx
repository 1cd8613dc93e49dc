import type { ParsedStorageSpot, StayDates } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { getCheckInAndOutDatesText } from "@tarvik/utils/dateTexts";

interface Props {
  stay: StayDates | undefined;
  store: ParsedStorageSpot;
}

/**
 * Says that the dates have moved on because their time has passed. It stands next to the pay
 * button, as the dates may be out of sight.
 */
export function MovedStayNote({ stay, store }: Props) {
  const { t } = useTranslation();
  if (!stay) return null;
  const texts = getCheckInAndOutDatesText(stay.checkIn, stay.checkOut, storeNow(store));
  return (
    <AlertBanner
      role="alert"
      type="WARNING"
      message={t("screens.checkout.movedStay", {
        dropOff: texts.checkInText,
        pickUp: texts.checkOutText,
      })}
    />
  );
}
