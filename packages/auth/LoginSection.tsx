import { Separator } from "@tarvik/rn-components/Separator";
import { tw } from "@tarvik/theme/tw";
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { AuthMethods } from "./authError";
import { ContinueAs } from "./ContinueAs";
import { readCodeRequest, readLinkCode, readSentCode } from "./linkParams";
import { LinkSignIn } from "./LinkSignIn";
import { LoginSectionHeader } from "./LoginSectionHeader";
import {
  type AuthMethod,
  type LoginFormReport,
  LoginWithCodeForm,
  type LoginWithCodeFormHandle,
} from "./LoginWithCodeForm";

interface Props {
  /** Called after every sign-in, by code or through a link. */
  onLogin: () => void;
  routeParams: Record<string, unknown>;
  /**
   * Changes the parameters in the page's address. After a reload, they tell where the code was
   * sent. They mustn't keep the sign-in tokens of a link.
   */
  onSetParams: (changes: Record<string, string>) => void;
  style?: StyleProp<ViewStyle>;
  emailFormExtraFields?: ReactNode;
}

/**
 * Signs in with a one-time code. A link can ask for such a code, contain one, or contain a complete
 * sign-in.
 */
export function LoginSection({
  onLogin,
  routeParams,
  onSetParams,
  style,
  emailFormExtraFields,
}: Props) {
  const [sent] = useState(() => readSentCode(routeParams));
  const initialAuthMethod: AuthMethod =
    sent?.authMethod ??
    (routeParams.authMethod === AuthMethods.Phone ? AuthMethods.Phone : AuthMethods.Email);
  const form = useRef<LoginWithCodeFormHandle>(null);
  const [report, setReport] = useState<LoginFormReport>({
    sendingCode: false,
    email: sent?.destination ?? "",
    phoneNumber: "",
    codeSent: Boolean(sent),
    codeResent: false,
    authMethod: initialAuthMethod,
  });

  const request = readCodeRequest(routeParams);
  const sendCode = useEffectEvent(() => {
    if (request) form.current?.sendCode(request);
  });
  useEffect(() => sendCode(), [request?.destination]);

  const linkCode = readLinkCode(routeParams);
  const [answer, setAnswer] = useState<{ to: typeof linkCode; isYes: boolean }>();
  const isAsking = linkCode && linkCode.code !== answer?.to?.code;
  const reply = (isYes: boolean) => {
    setAnswer({ to: linkCode, isYes });
    onSetParams({ email: "", phone: "", verification_code: "" });
  };
  const verify = useEffectEvent(() => {
    if (answer?.to && answer.isYes) form.current?.loginWithCode(answer.to);
  });
  useEffect(() => verify(), [answer]);

  return (
    <View style={style}>
      <LinkSignIn routeParams={routeParams} onSetParams={onSetParams} onLogin={onLogin}>
        {isAsking ? (
          <ContinueAs
            name={linkCode.destination}
            onContinue={() => reply(true)}
            onCancel={() => reply(false)}
          />
        ) : (
          <>
            <LoginSectionHeader
              report={report}
              onSwitchMethod={(method) => form.current?.setAuthMethod(method)}
            />
            <Separator style={tw`my-5`} />
            <LoginWithCodeForm
              ref={form}
              onChange={setReport}
              onCodeSent={({ destination, authMethod }) =>
                onSetParams({
                  requestForEmail: "",
                  requestForPhone: "",
                  codeSentTo: destination,
                  authMethod,
                })
              }
              onLogin={onLogin}
              initialAuthMethod={initialAuthMethod}
              sentTo={sent?.destination}
              emailFormExtraFields={emailFormExtraFields}
            />
          </>
        )}
      </LinkSignIn>
    </View>
  );
}
