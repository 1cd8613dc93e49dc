import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { View } from "react-native";

interface Props {
  /** The address or number of the account, if it is known. */
  name?: string;
  isWorking?: boolean;
  onContinue: () => void;
  onCancel: () => void;
}

/**
 * Asks before a link signs somebody in. Anybody can send a link to their own account: what the
 * person then books or pays would land there.
 */
export function ContinueAs({ name, isWorking, onContinue, onCancel }: Props) {
  const { t } = useTranslation("auth");
  return (
    <View>
      <Title3 level={1} accessibilityLiveRegion="polite" style={tw`mb-6 text-black`}>
        {name ? t("cmp.loginForm.continueAs", { name }) : t("cmp.loginForm.continueFromLink")}
      </Title3>
      <Button loading={isWorking} onPress={onContinue}>
        {t("cmp.loginWithCodeFormEmail.cta")}
      </Button>
      <Button variant="ghost" disabled={isWorking} onPress={onCancel} viewStyle={tw`mt-2`}>
        {t("cmp.loginWithCodeFormPhone.cancel")}
      </Button>
    </View>
  );
}
