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

/** What a customer can report. Once the promise of `onPress` resolves, the report has arrived. */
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
          // The customer wrote this in confidence, so analytics gets only its length.
          details: details.length,
          storeId,
          screen,
        });
      },
    },
  ];
}
