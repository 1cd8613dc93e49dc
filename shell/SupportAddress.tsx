import { View } from "react-native";

import { Config } from "@tarvik/config/config";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useMessenger } from "@tarvik/intercom/useMessenger";
import { openLink } from "@tarvik/rn-app/openLink";
import { Button } from "@tarvik/rn-components/Button";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

/** Shows the mail address of the support, in a build without a messenger. */
export function SupportAddress() {
  const { t } = useTranslation("rn-app");
  const { isOpen, draft, close } = useMessenger();
  const address = Config.supportEmail;
  const subject = draft && `?subject=${encodeURIComponent(draft)}`;
  return (
    <ResponsiveSlideIn
      name="SupportAddress"
      title={t("cmp.errorBoundary.reachSupport")}
      visible={isOpen}
      onDismiss={close}
      content={
        <View style={tw`gap-4 pb-4`}>
          <Paragraph1>{t("cmp.supportAddress.writeToUs")}</Paragraph1>
          {/* People can copy the address: without a mail program, the button below does nothing. */}
          <Paragraph1 selectable style={tw`font-bold`}>
            {address}
          </Paragraph1>
          {draft ? <Paragraph1 selectable>{draft}</Paragraph1> : null}
        </View>
      }
      actions={
        <Button onPress={() => openLink(`mailto:${address}${subject}`)}>
          {t("cmp.addCredentialForm.email_v2")}
        </Button>
      }
    />
  );
}
