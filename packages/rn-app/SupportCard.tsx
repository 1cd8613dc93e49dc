import ArrowRight from "lucide-react-native/icons/arrow-right";
import { Pressable, type StyleProp, View, type ViewStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { SupportIllustration } from "@tarvik/rn-components/illustrations/SupportIllustration";
import { Label1, Paragraph2, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A card that opens the chat with support. */
export function SupportCard({ onPress, style }: Props) {
  const { t } = useTranslation("rn-app");
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        tw`min-h-[146px] overflow-hidden rounded-xl p-5 ${pressed ? "bg-primary-800" : "bg-primary"}`,
        style,
      ]}
    >
      <SupportIllustration width={163} height={140} style={tw`absolute right-0 top-0`} />
      <View style={tw`max-w-[55%] grow justify-between gap-3`}>
        <View style={tw`gap-1`}>
          <Title5 numberOfLines={2} style={tw`text-white`}>
            {t("cmp.supportCard.title")}
          </Title5>
          <Paragraph2 style={tw`text-white`}>{t("cmp.supportCard.description")}</Paragraph2>
        </View>
        <View style={tw`flex-row items-center gap-1`}>
          <Label1 style={tw`shrink text-white`}>{t("cmp.supportCard.cta")}</Label1>
          <ArrowRight color="white" size={20} style={tw`shrink-0`} />
        </View>
      </View>
    </Pressable>
  );
}
