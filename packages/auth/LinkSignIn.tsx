import { Datadog } from "@tarvik/datadog/datadog";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Title3 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { View } from "react-native";

import { type AuthToken, inMemoryAuthToken } from "./authToken";
import { getTokenOwner, readLinkToken } from "./linkToken";
import { useAuth } from "./useAuth";

interface Props {
  routeParams: Record<string, unknown>;
  onTakeTokens: () => void;
  onLogin: () => void;
  /** The other ways to sign in, shown while no link offers one. */
  children: ReactNode;
}

/**
 * Takes over the sign-in that a link brings, once the person has agreed: anybody can send a link
 * with their own tokens, and what is booked or paid afterwards would land in their account.
 */
export function LinkSignIn({ routeParams, onTakeTokens, onLogin, children }: Props) {
  const { authenticated, login, logout } = useAuth();
  const { t } = useTranslation("auth");
  const toast = useToast();
  const [token, setToken] = useState<AuthToken>();
  const [isWorking, setIsWorking] = useState(false);

  const { accessToken, expiry } = routeParams;
  const isOffered = Boolean(accessToken && expiry);
  const [seen, setSeen] = useState<unknown>();
  if (isOffered && seen !== accessToken) {
    setSeen(accessToken);
    setToken(readLinkToken(routeParams));
  }
  const takeTokens = useEffectEvent(() => {
    if (!token) toast.error(t("cmp.loginWithCodeForm.unexpectedCodeValidationError"));
    onTakeTokens();
  });
  useEffect(() => {
    if (isOffered) takeTokens();
  }, [isOffered]);

  if (!token) return children;

  const signIn = async () => {
    setIsWorking(true);
    try {
      if (authenticated) await logout();
      await login(token, "token");
      if (inMemoryAuthToken?.accessToken !== token.accessToken) throw new Error("Not signed in");
      onLogin();
    } catch (error) {
      Datadog.addError(error);
      toast.error(t("cmp.loginWithCodeForm.unexpectedCodeValidationError"));
      setToken(undefined);
    }
    setIsWorking(false);
  };

  const name = getTokenOwner(token);
  return (
    <View>
      <Title3 level={1} accessibilityLiveRegion="polite" style={tw`mb-6 text-black`}>
        {name ? t("cmp.loginForm.continueAs", { name }) : t("cmp.loginForm.continueFromLink")}
      </Title3>
      <Button loading={isWorking} onPress={signIn}>
        {t("cmp.loginWithCodeFormEmail.cta")}
      </Button>
      <Button
        variant="ghost"
        disabled={isWorking}
        onPress={() => setToken(undefined)}
        viewStyle={tw`mt-2`}
      >
        {t("cmp.loginWithCodeFormPhone.cancel")}
      </Button>
    </View>
  );
}
