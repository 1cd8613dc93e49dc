import { Pressable, type StyleProp, View, type ViewStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Label1, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  title?: string;
  description?: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A card that invites people to sign in. */
export function LoginCard({ title, description, onPress, style }: Props) {
  const { t } = useTranslation("rn-app");
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        tw`flex-row flex-wrap items-center gap-x-4 gap-y-2 rounded-xl p-5 shadow-md ${pressed ? "bg-neutral-50" : "bg-white"}`,
        style,
      ]}
    >
      <View style={tw`min-w-40 flex-1`}>
        <Label1 style={tw`font-bold text-black`}>{title || t("cmp.loginCard.titleV2")}</Label1>
        <Paragraph2 style={tw`mt-1 text-neutral-800`}>
          {description || t("cmp.loginCard.descriptionV3")}
        </Paragraph2>
      </View>
      <Label1 numberOfLines={1} style={tw`text-primary`}>
        {t("cmp.loginCard.ctaV2")}
      </Label1>
    </Pressable>
  );
}
