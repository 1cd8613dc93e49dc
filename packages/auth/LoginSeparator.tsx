import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { View } from "react-native";

export function LoginSeparator() {
  const { t } = useTranslation("auth");
  return (
    <View style={tw`flex-row items-center gap-3`}>
      <Separator style={tw`w-auto flex-1`} />
      <Paragraph2 style={tw`text-neutral-800`}>{t("cmp.loginSeparator.text")}</Paragraph2>
      <Separator style={tw`w-auto flex-1`} />
    </View>
  );
}
