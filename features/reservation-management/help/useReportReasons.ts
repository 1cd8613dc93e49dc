import { useReportPartnerAskedCashMutation } from "@/api/hooks";
import { ReportReason } from "@/features/reservation";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useScreenName } from "@tarvik/navigation/useScreenName";

interface Report {
  reservationId: string;
  details: string;
  storeId: string;
}

/** What a customer can report. A report has arrived once its promise is kept. */
export function useReportReasons() {
  const { t } = useTranslation();
  const screen = useScreenName();
  const { mutateAsync: reportCash } = useReportPartnerAskedCashMutation();
  return [
    {
      key: ReportReason.PARTNER_ASKED_FOR_CASH,
      text: t("screen.report.submit"),
      onPress: async ({ reservationId, details, storeId }: Report) => {
        await reportCash({ input: { reservationId, details } });
        Analytics.track(InteractionEvents.ReportedPartnerAskedForCash, {
          reservationId,
          // Told in confidence: how long it is says enough.
          details: details.length,
          storeId,
          screen,
        });
      },
    },
  ];
}
