import { View } from "react-native";

import { BookingColumn, useReservation } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { hasSupport } from "@tarvik/intercom/support";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { Button } from "@tarvik/rn-components/Button";
import { ProtectionIllustration } from "@tarvik/rn-components/illustrations/ProtectionIllustration";
import { Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

export function ReportSubmitted({ onDone }: { onDone: () => void }) {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { reservation } = useReservation();
  return (
    <BookingColumn
      actions={
        <>
          <Button onPress={onDone}>{t("screen.report.confirmation.done")}</Button>
          {hasSupport() && (
            <Button
              variant="ghost"
              onPress={() =>
                navigation.navigate(AppRoute.GetHelp, { reservationId: reservation?.id })
              }
            >
              {t("screen.report.contactSupport")}
            </Button>
          )}
        </>
      }
    >
      <View accessibilityLiveRegion="polite" style={tw`flex-1 items-center justify-center`}>
        <ProtectionIllustration width={128} height={128} />
        <Title2 level={1} style={tw`mt-6 text-center`}>
          {t("screen.report.confirmation.header")}
        </Title2>
        <Paragraph1 style={tw`mt-3 text-center text-neutral-800`}>
          {t("screen.report.confirmation.description")}
        </Paragraph1>
      </View>
    </BookingColumn>
  );
}
