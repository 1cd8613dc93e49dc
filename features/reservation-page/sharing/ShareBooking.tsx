import Share2 from "lucide-react-native/icons/share-2";
import { useState } from "react";

import type { Reservation } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { SharedInteractionEvents } from "@tarvik/analytics/events";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useShare } from "@tarvik/rn-app/useShare";
import { FAB } from "@tarvik/rn-components/FAB";

import { ShareReservationModal } from "./ShareReservationModal";
import { useGenerateShareReservationLink } from "./useGenerateShareReservationLink";

/** Shares the booking with somebody who drops off or picks up the bags instead. */
export function ShareBooking({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { params } = useRouteParams<{ utm_source?: string; utm_medium?: string }>();
  const { shareReservationLink, fromEmail } = useGenerateShareReservationLink({ reservation });
  const [isWarningShown, setIsWarningShown] = useState(fromEmail);
  const [isSharing, setIsSharing] = useState(false);

  const afterCheckIn = Boolean(reservation.checkedInAt);

  const openShareSheet = useShare({
    title: "Tarvik booking",
    message: t("screen.bookingDetails.header.shareMessage"),
    link: shareReservationLink,
    eventName: SharedInteractionEvents.ReservationShared,
    eventProps: {
      utm_medium: params.utm_medium ?? "booking_details_page",
      utm_source: params.utm_source,
      afterCheckIn,
    },
    afterSharing: () => {
      setIsWarningShown(false);
      setIsSharing(false);
    },
  });
  const share = () => {
    if (isSharing) return;
    setIsSharing(true);
    Analytics.track(SharedInteractionEvents.ShareReservationButtonPressed, { afterCheckIn });
    void openShareSheet();
  };

  return (
    <>
      <FAB
        accessibilityLabel={t("cmp.shareStore.share")}
        testID="share-reservation-icon"
        onPress={share}
      >
        <Share2 />
      </FAB>
      <ShareReservationModal
        isBusy={isSharing}
        visible={isWarningShown}
        onPress={share}
        onDismiss={() => setIsWarningShown(false)}
      />
    </>
  );
}
