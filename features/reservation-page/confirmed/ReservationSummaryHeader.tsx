import { Image, type ImageSourcePropType, View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { SuccessIllustration } from "@tarvik/rn-components/illustrations/SuccessIllustration";
import { Paragraph2, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

const SIZE = 140;

interface Props {
  image?: ImageSourcePropType;
  title?: string;
  subtitle?: string;
}

/** Says that the booking is confirmed, unless it is given something else to say. */
export function ReservationSummaryHeader({ image, title, subtitle }: Props) {
  const { t } = useTranslation();
  return (
    <View accessibilityLiveRegion="polite" style={tw`items-center`}>
      {image ? (
        <Image source={image} resizeMode="contain" style={{ width: SIZE, height: SIZE }} />
      ) : (
        <SuccessIllustration width={SIZE} height={SIZE} />
      )}
      <Title2 level={1} style={tw`mt-4 text-center`}>
        {title || t("cmp.reservationSummary.header.defaultTitle")}
      </Title2>
      <Paragraph2 style={tw`mt-1 text-center text-neutral-800`}>
        {subtitle || t("cmp.reservationSummary.header.defaultSubtitle")}
      </Paragraph2>
    </View>
  );
}
