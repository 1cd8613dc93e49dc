import { LoginSection } from "@tarvik/auth/LoginSection";
import { MarketingConsentCheckbox } from "@tarvik/auth/MarketingConsentCheckbox";
import { SocialLogin } from "@tarvik/auth/SocialLogin";
import { tw } from "@tarvik/theme/tw";
import { SafeAreaView } from "react-native-safe-area-context";

import { SignInFrame } from "./SignInFrame";
import { useReturn } from "./useReturn";

/** The sign-in screen's content, for screens that bring a frame of their own. */
export function Login() {
  const { params, goBack, forgetTokens } = useReturn();
  return (
    <SignInFrame onGoBack={goBack}>
      <LoginSection
        onLogin={goBack}
        onTakeTokens={forgetTokens}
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
