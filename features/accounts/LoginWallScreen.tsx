import { BottomBar, useBottomBar } from "@/features/tab-bar";
import { LoginSection } from "@tarvik/auth/LoginSection";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useAppPathname } from "@tarvik/navigation/useScreenName";
import { tw } from "@tarvik/theme/tw";
import { SafeAreaView } from "react-native-safe-area-context";

import { SignInFrame } from "./SignInFrame";
import { useReturn } from "./useReturn";

/** Shown in place of a screen that needs an account. After signing in, people see that screen. */
export function LoginWallScreen() {
  const { isEnabled } = useBottomBar();
  const isBookingsTab = useAppPathname() === AppRoute.Reservations && isEnabled;
  const navigation = useMainNavigation();
  const { params, changeParams, forgetParams } = useReturn();

  const goBack = () => {
    if (navigation.canGoBack()) return navigation.goBack();
    navigation.reset({ routes: [{ name: AppRoute.Search, params }, { name: AppRoute.Settings }] });
  };

  return (
    <SafeAreaView
      edges={isBookingsTab ? ["top", "left", "right"] : undefined}
      style={tw`flex-1 bg-white`}
    >
      <SignInFrame onGoBack={isBookingsTab ? undefined : goBack}>
        <LoginSection onLogin={forgetParams} onSetParams={changeParams} routeParams={params} />
      </SignInFrame>
      {isBookingsTab && <BottomBar />}
    </SafeAreaView>
  );
}
