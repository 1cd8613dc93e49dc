import { LoginSection } from "@tarvik/auth/LoginSection";
import { MarketingConsentCheckbox } from "@tarvik/auth/MarketingConsentCheckbox";
import { SocialLogin } from "@tarvik/auth/SocialLogin";
import { useAuth } from "@tarvik/auth/useAuth";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { tw } from "@tarvik/theme/tw";
import { useEffect, useEffectEvent, useState } from "react";
import { SafeAreaView } from "react-native-safe-area-context";

import { SignInFrame } from "./SignInFrame";
import { useReturn } from "./useReturn";

/** The sign-in screen's content, for screens that bring a frame of their own. */
export function Login() {
  const { params, goBack, skip, changeParams } = useReturn();
  const { authenticated } = useAuth();
  const isNeeded = !authenticated || Boolean(params.accessToken || params.verification_code);
  const [wasNeeded] = useState(isNeeded);

  // Only on arrival: whoever signs in here leaves by the way that they came.
  const leaveIfSignedIn = useEffectEvent(() => {
    if (!isNeeded) skip();
  });
  const isFocused = useIsScreenFocused();
  useEffect(() => {
    if (isFocused) leaveIfSignedIn();
  }, [isFocused]);

  if (!wasNeeded) return null;
  return (
    <SignInFrame onGoBack={goBack}>
      <LoginSection
        onLogin={goBack}
        onSetParams={changeParams}
        routeParams={params}
        emailFormExtraFields={<MarketingConsentCheckbox style={tw`mt-2`} />}
      />
      <SocialLogin onLoggedIn={goBack} />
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
