import { useDeferredValue } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { CardBrands, CardIcon } from "@/features/payments";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

const { maestro, visa, mastercard, applePay, googlePay } = CardBrands;
const BRANDS = [maestro, visa, mastercard, applePay, googlePay];

interface Props {
  /** The size of each brand's picture. */
  size?: number;
  viewStyle?: StyleProp<ViewStyle>;
}

export function SecurePayment({ size = 32, viewStyle }: Props) {
  const { t } = useTranslation();
  // Draw the pictures after the rest of the screen, so that it opens sooner.
  const areDrawn = useDeferredValue(true, false);
  return (
    <View style={[tw`flex-row items-center gap-3`, { minHeight: size }, viewStyle]}>
      <Paragraph2 style={tw`text-neutral-800`}>{t("cmp.securePayment.description")}</Paragraph2>
      {areDrawn &&
        BRANDS.map((brand) => (
          <CardIcon key={brand} brand={brand} variant="noBorder" width={size} height={size} />
        ))}
    </View>
  );
}
