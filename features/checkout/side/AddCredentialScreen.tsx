import { useEffect, useEffectEvent, useState } from "react";
import { ScrollView, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import { usePaymentMethods } from "@/features/booking";
import { useUser } from "@/features/customer";
import { CardIcon, PaymentMethods, PaymentProvider } from "@/features/payments";
import { SocialLogin } from "@tarvik/auth/SocialLogin";
import { useAuth } from "@tarvik/auth/useAuth";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { AddCredentialForm } from "@tarvik/rn-app/AddCredentialForm";
import { Button } from "@tarvik/rn-components/Button";
import { KeyboardSafeView } from "@tarvik/rn-components/KeyboardSafeView";
import { tw } from "@tarvik/theme/tw";

import { RouteStoreProvider } from "./RouteStoreProvider";
import { useAddCredentialScreenConfig } from "./useAddCredentialScreenConfig";

/** Asks for the address to which the booking's confirmation goes. */
export function AddCredentialScreen() {
  return (
    <RouteStoreProvider>
      <PaymentProvider>
        <SafeAreaView style={tw`flex-1 bg-white`}>
          <KeyboardSafeView>
            <AddCredential />
          </KeyboardSafeView>
        </SafeAreaView>
      </PaymentProvider>
    </RouteStoreProvider>
  );
}

export function AddCredential() {
  const { t } = useTranslation();
  const config = useAddCredentialScreenConfig();
  const goOn = useGoOnOnceSignedIn(config.callbacks);
  return (
    <ScrollView contentContainerStyle={tw`grow`} keyboardShouldPersistTaps="handled">
      <View style={tw`w-full max-w-[512px] grow self-center`}>
        <AddCredentialForm
          config={config}
          subtitle={t("screens.addCredential.subtitle")}
          title={t("screens.addCredential.titleVariant")}
        />
        <View style={tw`gap-4 px-5 pb-8`}>
          <ChoosePaypal />
          <SocialLogin onLoggedIn={goOn} />
        </View>
      </View>
    </ScrollView>
  );
}

/**
 * Offers PayPal instead, which tells the customer's address. The checkout then shows the price
 * before anything is paid.
 */
function ChoosePaypal() {
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const { supportedPaymentMethods, selectedPaymentMethod, setPreferredPaymentMethodType } =
    usePaymentMethods();
  const { Paypal, DirectPayment } = PaymentMethods;
  if (!supportedPaymentMethods[Paypal] || selectedPaymentMethod?.type === DirectPayment)
    return null;
  return (
    <Button
      Icon={PaypalIcon}
      color="black"
      iconPosition="before"
      onPress={() => {
        setPreferredPaymentMethodType(Paypal);
        navigation.returnTo(AppRoute.Checkout, params);
      }}
      variant="secondary"
    >
      PayPal
    </Button>
  );
}

const PaypalIcon = () => (
  <View style={tw`mr-2`}>
    <CardIcon brand={PaymentMethods.Paypal} height={24} width={24} />
  </View>
);

/** After signing in, waits for the profile. It says whether the customer still needs a card. */
function useGoOnOnceSignedIn(ways: { onGoBack: () => void; onNeedsCreditCard: () => void }) {
  const { authenticated } = useAuth();
  const { loading } = useUser();
  const { hasCreditCard, selectedPaymentMethod } = usePaymentMethods();
  const [signIns, setSignIns] = useState(0);

  const goOn = useEffectEvent(() => {
    if (hasCreditCard || selectedPaymentMethod) ways.onGoBack();
    else ways.onNeedsCreditCard();
  });
  const isKnown = authenticated && !loading;
  useEffect(() => {
    if (signIns > 0 && isKnown) goOn();
  }, [signIns, isKnown]);
  return () => setSignIns((count) => count + 1);
}
