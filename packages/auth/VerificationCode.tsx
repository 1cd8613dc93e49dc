import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { OneTimeCodeInput } from "@tarvik/rn-components/OneTimeCodeInput";
import { Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useState } from "react";
import { Pressable, View } from "react-native";

import { CountDownTimer } from "./CountDownTimer";

const CODE_LENGTH = 5;

interface Props {
  codeResent?: boolean;
  verifyCodeError?: boolean;
  verifyingCode?: boolean;
  timeoutExpired?: boolean;
  onCodeSubmit: (code: string) => void;
  onPressResendCode: () => void;
  handleCountdown: () => void;
}

/**
 * The fields for the code. The last digit submits it. If that fails, the button submits it again.
 */
export function VerificationCode({
  codeResent = false,
  verifyCodeError = false,
  verifyingCode = false,
  timeoutExpired = false,
  onCodeSubmit,
  onPressResendCode,
  handleCountdown,
}: Props) {
  const { t } = useTranslation("auth");
  const [code, setCode] = useState("");
  const canResend = timeoutExpired && !codeResent;

  return (
    <View>
      <OneTimeCodeInput
        accessibilityLabel={t("cmp.loginForm.codeTitle")}
        codeLength={CODE_LENGTH}
        // Once a digit is removed, it is no longer the code that was refused.
        error={verifyCodeError && code.length === CODE_LENGTH}
        onChange={setCode}
        onCompleted={onCodeSubmit}
        style={tw`justify-center`}
      />
      <Button
        disabled={code.length < CODE_LENGTH}
        loading={verifyingCode}
        onPress={() => onCodeSubmit(code)}
        viewStyle={tw`mt-8 w-full`}
      >
        {t("cmp.loginWithCodeForm.codeCta")}
      </Button>
      <Pressable
        accessibilityRole="button"
        accessibilityState={{ disabled: !canResend }}
        disabled={!canResend}
        onPress={onPressResendCode}
        style={tw`mt-2 min-h-11 items-center justify-center`}
      >
        <Label2 style={tw`text-center ${canResend ? "text-primary" : "text-neutral-800"}`}>
          {codeResent
            ? t("cmp.loginWithCodeForm.resendCodeConfirmation")
            : t("cmp.loginWithCodeForm.resendCodeCta")}
          {!timeoutExpired && <CountDownTimer onEnd={handleCountdown} />}
        </Label2>
      </Pressable>
    </View>
  );
}
