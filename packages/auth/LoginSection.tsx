import { Separator } from "@tarvik/rn-components/Separator";
import { tw } from "@tarvik/theme/tw";
import { getEmailFromLink } from "@tarvik/utils/getEmailFromLink";
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { AuthMethods } from "./authError";
import { LinkSignIn } from "./LinkSignIn";
import { LoginSectionHeader } from "./LoginSectionHeader";
import {
  type AuthMethod,
  type LoginFormReport,
  LoginWithCodeForm,
  type LoginWithCodeFormHandle,
} from "./LoginWithCodeForm";

interface Props {
  /** After every sign-in, by code or through a link. */
  onLogin: () => void;
  routeParams: Record<string, unknown>;
  /** Told when the tokens of a link have been read: they must not stay in the address. */
  onTakeTokens: () => void;
  style?: StyleProp<ViewStyle>;
  emailFormExtraFields?: ReactNode;
}

const toText = (value: unknown) => (value === undefined || value === null ? "" : String(value));

/** A link's "+" reaches us as a blank when it wasn't encoded. */
const toPhone = (value: unknown) =>
  toText(value)
    .trim()
    .replace(/^\+?(?=\d)/, "+");

/** Signs in by code; a link can also ask for a code, bring one, or hand over a sign-in. */
export function LoginSection({
  onLogin,
  routeParams,
  onTakeTokens,
  style,
  emailFormExtraFields,
}: Props) {
  const initialAuthMethod: AuthMethod =
    routeParams.authMethod === AuthMethods.Phone ? AuthMethods.Phone : AuthMethods.Email;
  const form = useRef<LoginWithCodeFormHandle>(null);
  const [report, setReport] = useState<LoginFormReport>({
    sendingCode: false,
    email: "",
    phoneNumber: "",
    codeSent: false,
    codeResent: false,
    authMethod: initialAuthMethod,
  });

  const emailForCode = getEmailFromLink(routeParams.requestForEmail);
  const phoneForCode = toPhone(routeParams.requestForPhone);
  const code = toText(routeParams.verification_code);
  const email = getEmailFromLink(routeParams.email);
  const phone = toPhone(routeParams.phone);

  const sendCode = useEffectEvent((destination: string, authMethod: AuthMethod) => {
    form.current?.sendCode({ destination, authMethod });
  });
  const loginWithCode = useEffectEvent((destination: string, authMethod: AuthMethod) => {
    form.current?.loginWithCode({ code, destination, authMethod });
  });
  useEffect(() => {
    if (emailForCode) sendCode(emailForCode, AuthMethods.Email);
  }, [emailForCode]);
  useEffect(() => {
    if (phoneForCode) sendCode(phoneForCode, AuthMethods.Phone);
  }, [phoneForCode]);
  useEffect(() => {
    if (!code) return;
    if (email) loginWithCode(email, AuthMethods.Email);
    else if (phone) loginWithCode(phone, AuthMethods.Phone);
  }, [code, email, phone]);

  return (
    <View style={style}>
      <LinkSignIn routeParams={routeParams} onTakeTokens={onTakeTokens} onLogin={onLogin}>
        <LoginSectionHeader
          report={report}
          onSwitchMethod={(method) => form.current?.setAuthMethod(method)}
        />
        <Separator style={tw`my-5`} />
        <LoginWithCodeForm
          ref={form}
          onChange={setReport}
          onLogin={onLogin}
          initialAuthMethod={initialAuthMethod}
          emailFormExtraFields={emailFormExtraFields}
        />
      </LinkSignIn>
    </View>
  );
}
