import { useUser } from "@/features/customer";
import { readLinkCode } from "@tarvik/auth/linkParams";
import { LoginSection } from "@tarvik/auth/LoginSection";
import { MarketingConsentCheckbox } from "@tarvik/auth/MarketingConsentCheckbox";
import { SocialLogin } from "@tarvik/auth/SocialLogin";
import { useAuth } from "@tarvik/auth/useAuth";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { Loader } from "@tarvik/rn-components/Loader";
import { tw } from "@tarvik/theme/tw";
import { usePreviousValue } from "@tarvik/utils/usePreviousValue";
import { withTimeout } from "@tarvik/utils/withTimeout";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { SafeAreaView } from "react-native-safe-area-context";

import { SignInFrame } from "./SignInFrame";
import { useReturn } from "./useReturn";

/** In milliseconds. People who wait longer for their profile are asked whether to sign in. */
const PATIENCE_MS = 5000;

/** The sign-in screen without its safe area, for screens that have one already. */
export function Login() {
  const { params, goBack, skip, changeParams } = useReturn();
  const { authenticated } = useAuth();
  const isNeeded =
    !authenticated ||
    Boolean(params.accessToken || params.verification_code || params.asSomebodyElse);
  const [wasNeeded] = useState(isNeeded);

  const leaveIfSignedIn = useEffectEvent(() => {
    if (!isNeeded) skip();
  });
  // People open a mail's link again, when its code is used up. If they are still signed in to that
  // account, they need neither a question nor the code.
  const { loadUserProfile } = useUser();
  const [isChecking, setIsChecking] = useState(
    () => authenticated && Boolean(readLinkCode(params)),
  );
  const checkAccount = useEffectEvent(() => {
    const destination = readLinkCode(params)?.destination.toLowerCase();
    withTimeout({ asyncFn: loadUserProfile, ms: PATIENCE_MS })()
      .then((user) => {
        if (user && [user.email.toLowerCase(), user.phone].includes(destination ?? "")) skip();
        else setIsChecking(false);
      })
      .catch(() => setIsChecking(false));
  });

  const isFocused = useIsScreenFocused();
  useEffect(() => {
    if (!isFocused) return;
    leaveIfSignedIn();
    if (isChecking) checkAccount();
  }, [isFocused, isChecking]);

  // People who sign in on this page are led on by `goOn`. A mail's link may instead sign them in in
  // another tab, which uses up the code that this page waits for. Then leave this page, too.
  const isSignedInHere = useRef(false);
  const goOn = () => {
    isSignedInHere.current = true;
    goBack();
  };
  const wasAuthenticated = usePreviousValue(authenticated);
  useEffect(() => {
    if (!authenticated || wasAuthenticated !== false) return;
    if (!isSignedInHere.current) leaveIfSignedIn();
    isSignedInHere.current = false;
  }, [authenticated, wasAuthenticated]);

  if (!wasNeeded) return null;
  return (
    <SignInFrame onGoBack={goBack}>
      {isChecking ? (
        <Loader />
      ) : (
        <>
          <LoginSection
            onLogin={goOn}
            onSetParams={changeParams}
            routeParams={params}
            emailFormExtraFields={<MarketingConsentCheckbox style={tw`mt-2`} />}
          />
          <SocialLogin onLoggedIn={goOn} />
        </>
      )}
    </SignInFrame>
  );
}

export function LoginScreen() {
  return (
    <SafeAreaView style={tw`flex-1 bg-white`}>
      <Login />
    </SafeAreaView>
  );
}
