import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Text } from "@tarvik/rn-components/Text";
import { Label2, Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { Pressable, type StyleProp, View, type ViewStyle } from "react-native";

import { AuthMethods } from "./authError";
import type { AuthMethod, LoginFormReport } from "./LoginWithCodeForm";

interface Props {
  report: LoginFormReport;
  onSwitchMethod: (method: AuthMethod) => void;
}

/** Tells which step of the sign-in the form below shows. */
export function LoginSectionHeader({ report, onSwitchMethod }: Props) {
  const { t } = useTranslation("auth");
  const isPhone = report.authMethod === AuthMethods.Phone;

  if (report.sendingCode) {
    return (
      <Heading
        title={t("cmp.loginForm.sendingCodeTitle")}
        text={
          isPhone ? t("cmp.loginForm.sendingCodeToPhone") : t("cmp.loginForm.sendingCodeToEmail")
        }
        // As high as in the other two states, so that the form below stays in place.
        style={tw`min-h-26`}
      />
    );
  }
  if (report.codeSent) {
    const destination = (isPhone && report.phoneNumber) || report.email;
    return (
      <Heading
        title={t("cmp.loginForm.codeTitle")}
        text={
          isPhone
            ? t("cmp.loginForm.codeInstructionPhone")
            : t("cmp.loginForm.codeInstructionEmail")
        }
        detail={destination}
      />
    );
  }
  return (
    <View>
      <Heading
        title={t("cmp.loginForm.enterPhoneTitle")}
        text={isPhone ? t("cmp.loginForm.enterPhone") : t("cmp.loginForm.enterEmail")}
      />
      <Pressable
        accessibilityRole="button"
        onPress={() => onSwitchMethod(isPhone ? AuthMethods.Email : AuthMethods.Phone)}
        style={tw`min-h-11 justify-center self-start`}
      >
        <Label2 style={tw`text-black`}>
          <Trans
            ns="auth"
            i18nKey={isPhone ? "cmp.loginForm.signInWithEmail" : "cmp.loginForm.signInWithPhone"}
            components={{ 1: <Text style={tw`text-primary`} /> }}
          />
        </Label2>
      </Pressable>
    </View>
  );
}

interface HeadingProps {
  title: string;
  text: string;
  detail?: string;
  style?: StyleProp<ViewStyle>;
}

/** Screen readers read it out whenever it changes, because the form below moves on by itself. */
function Heading({ title, text, detail, style }: HeadingProps) {
  return (
    <View accessibilityLiveRegion="polite" style={style}>
      <Title3 level={1} style={tw`text-black`}>
        {title}
      </Title3>
      <Paragraph1 style={tw`mt-2 text-neutral-800`}>{text}</Paragraph1>
      {detail ? <Paragraph1 style={tw`font-semibold text-black`}>{detail}</Paragraph1> : null}
    </View>
  );
}
