import { View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import { usePaymentMethods } from "@/features/booking";
import { useUser } from "@/features/customer";
import { CardIcon, type PaymentMethod, PaymentMethods, PaymentProvider } from "@/features/payments";
import { Analytics } from "@tarvik/analytics/analytics";
import { OrderEvents } from "@tarvik/analytics/events";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { Button } from "@tarvik/rn-components/Button";
import { RadioList } from "@tarvik/rn-components/RadioList";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { tw } from "@tarvik/theme/tw";

import { RouteStoreProvider } from "./RouteStoreProvider";

export function ChoosePaymentMethodScreen() {
  return (
    <RouteStoreProvider>
      <PaymentProvider>
        <SafeAreaView style={tw`flex-1 bg-white`}>
          <ChoosePaymentMethod />
        </SafeAreaView>
      </PaymentProvider>
    </RouteStoreProvider>
  );
}

/** Asks which payment method the checkout should select. */
export function ChoosePaymentMethod() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const { user } = useUser();
  const { preferredPaymentMethodType: preferred } = usePaymentMethods();
  const goBack = useGoBack({ fallback: () => navigation.returnTo(AppRoute.Checkout, params) });
  const isReachable = Boolean(user.email || user.phone);

  return (
    <View style={tw`w-full max-w-[512px] grow self-center`}>
      <ScreenHeader onGoBack={goBack} size="xs" title={t("screen.choosePaymentMethod.title")} />
      <View style={tw`grow justify-between gap-6 p-5`}>
        <ChoosePaymentMethodFormOptions />
        <Button
          disabled={!preferred}
          onPress={() => {
            if (preferred !== PaymentMethods.Card || isReachable) goBack();
            else navigation.navigate(AppRoute.Location_AddCredential, params);
          }}
        >
          {t("cmp.choosePaymentMethodForm.continue")}
        </Button>
      </View>
    </View>
  );
}

function ChoosePaymentMethodFormOptions() {
  const { t } = useTranslation();
  const {
    creditCards,
    preferredPaymentMethodType: preferred,
    setPreferredPaymentMethodType,
    supportedPaymentMethods,
  } = usePaymentMethods();
  const { ApplePay, GooglePay, Card, Paypal, DirectPayment } = PaymentMethods;
  const labels: [id: PaymentMethod, label: string][] = [
    [ApplePay, "Apple Pay"],
    [GooglePay, "Google Pay"],
    [Card, t("cmp.choosePaymentMethodForm.card")],
    [Paypal, "PayPal"],
    [DirectPayment, t("cmp.choosePaymentMethodForm.payAtReception")],
  ];
  // The customer may have chosen one of several saved cards: select "Card" then.
  const chosen = creditCards.some(({ id }) => id === preferred) ? Card : preferred;
  return (
    <RadioList
      style={tw`gap-2`}
      options={labels
        .filter(([id]) => supportedPaymentMethods[id])
        .map(([id, label]) => ({
          id,
          label,
          value: id === chosen,
          icon: <CardIcon brand={id} />,
          onPress: () => {
            Analytics.track(OrderEvents.ChangedPreferedPayment, {
              method: id,
              prevMethod: preferred,
            });
            setPreferredPaymentMethodType(id);
          },
        }))}
    />
  );
}
