import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { SuccessIllustration } from "@tarvik/rn-components/illustrations/SuccessIllustration";
import { Paragraph2, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

/** Says that the booking is confirmed. */
export function ReservationSummaryHeader({ subtitle }: { subtitle?: string }) {
  const { t } = useTranslation();
  return (
    <View accessibilityLiveRegion="polite" style={tw`items-center`}>
      <SuccessIllustration width={140} height={140} />
      <Title2 level={1} style={tw`mt-4 text-center`}>
        {t("cmp.reservationSummary.header.defaultTitle")}
      </Title2>
      <Paragraph2 style={tw`mt-1 text-center text-neutral-800`}>
        {subtitle || t("cmp.reservationSummary.header.defaultSubtitle")}
      </Paragraph2>
    </View>
  );
}
