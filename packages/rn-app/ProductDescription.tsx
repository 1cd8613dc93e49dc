import { View } from "react-native";

import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { BackButton } from "@tarvik/rn-components/BackButton";
import { Image } from "@tarvik/rn-components/Image";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph1, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

const picture: number = require("./pictures/bag-sizes.svg");

const sizes = [
  "cmp.productDescription.descriptionSmall",
  "cmp.productDescription.descriptionRegular",
  "cmp.productDescription.descriptionOddsized5",
] as const;

/** What counts as a small, a regular and an odd-sized bag. */
export function ProductDescription({ onPressBack }: { onPressBack: () => void }) {
  const { t } = useTranslation("rn-app");
  return (
    <View>
      <View style={tw`flex-row items-center gap-4 md:mt-4`}>
        <BackButton onPress={onPressBack} viewStyle={tw`self-center`} />
        <Title5 level={2} style={tw`text-black`}>
          {t("modals.productDescriptionModal.title2")}
        </Title5>
      </View>
      <Image contentFit="contain" source={picture} style={{ width: "100%", height: 270 }} />
      <View style={tw`gap-3`}>
        {sizes.map((size) => (
          <View key={size} style={tw`flex-row gap-2`}>
            <Paragraph1 style={tw`font-bold text-black`}>•</Paragraph1>
            <Paragraph1 style={tw`flex-1 text-black`}>
              <Trans
                components={{ bold: <Text style={tw`font-bold`} /> }}
                i18nKey={size}
                ns="rn-app"
              />
            </Paragraph1>
          </View>
        ))}
      </View>
    </View>
  );
}
