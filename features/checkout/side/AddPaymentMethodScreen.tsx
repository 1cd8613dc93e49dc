import { useEffect, useEffectEvent } from "react";
import { SafeAreaView } from "react-native-safe-area-context";

import { AddPaymentMethodScreen as CardEntry, PaymentProvider } from "@/features/payments";
import { useAuth } from "@tarvik/auth/useAuth";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { KeyboardSafeView } from "@tarvik/rn-components/KeyboardSafeView";
import { tw } from "@tarvik/theme/tw";

import { BackButton } from "./BackButton";
import { useAddPaymentMethodScreenConfig } from "./useAddPaymentMethodScreenConfig";

/** Saves a card to the account. */
export function AddPaymentMethodScreen() {
  return (
    <PaymentProvider>
      <SafeAreaView style={tw`flex-1 bg-white`}>
        <KeyboardSafeView>
          <AddPaymentMethod />
        </KeyboardSafeView>
      </SafeAreaView>
    </PaymentProvider>
  );
}

/** Cards are saved in an account. Guests first enter their address, which makes one. */
export function AddPaymentMethod() {
  const { authenticated } = useAuth();
  return authenticated ? <EnterCard /> : <ToContact />;
}

function ToContact() {
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const isFocused = useIsScreenFocused();
  const leave = useEffectEvent(() =>
    navigation.replace({ pathname: AppRoute.Location_AddCredential, params }),
  );
  useEffect(() => {
    if (isFocused) leave();
  }, [isFocused]);
  return <ScreenLoader />;
}

function EnterCard() {
  const { config, onGoBack } = useAddPaymentMethodScreenConfig();
  return (
    <>
      <BackButton onPress={onGoBack} />
      <CardEntry config={config} />
    </>
  );
}
