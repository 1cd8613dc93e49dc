import { useState } from "react";
import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { ProductDescriptionModal } from "@tarvik/rn-app/ProductDescriptionModal";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Label2, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

/** Says that the store checks the sizes of bags. A tap explains them. */
export function BagSizeDisclaimer() {
  const { t } = useTranslation();
  const [isGuideOpen, setIsGuideOpen] = useState(false);
  return (
    <View style={tw`mt-4 items-start gap-1 rounded-lg bg-neutral-100 p-3`}>
      <Paragraph2 style={tw`text-black`}>
        {t("cmp.editBagsModal.bagSizeDisclaimer.text")}
      </Paragraph2>
      <SmallPressable accessibilityRole="button" onPress={() => setIsGuideOpen(true)} room={12}>
        <Label2 style={tw`text-primary`}>{t("cmp.editBagsModal.bagSizeDisclaimer.cta")}</Label2>
      </SmallPressable>
      <ProductDescriptionModal onDismiss={() => setIsGuideOpen(false)} visible={isGuideOpen} />
    </View>
  );
}
