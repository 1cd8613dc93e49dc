import { SafeAreaView } from "react-native-safe-area-context";

import { usePaymentMethods, useUser } from "@/features/booking";
import { PaymentMethodsScreen, PaymentProvider } from "@/features/payments";
import { useAuth } from "@tarvik/auth/useAuth";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { tw } from "@tarvik/theme/tw";

import { BackButton } from "./BackButton";
import { RouteStoreProvider } from "./RouteStoreProvider";
import { useRemovePaymentMethod } from "./useRemovePaymentMethod";

const hooks = { useUser, usePaymentMethods, useRemovePaymentMethod };

/** The wallet. */
export function CreditsScreen() {
  return (
    <RouteStoreProvider>
      <PaymentProvider>
        <SafeAreaView style={tw`flex-1 bg-white`}>
          <Wallet />
        </SafeAreaView>
      </PaymentProvider>
    </RouteStoreProvider>
  );
}

function Wallet() {
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const { authenticated } = useAuth();
  // On the way to a booking a guest needs no account yet.
  const isGuest = !authenticated && Boolean(params.locationId);
  const goBack = useGoBack({ fallback: () => navigation.returnTo(AppRoute.Settings) });
  useFreshProfile();
  return (
    <>
      <BackButton onPress={goBack} />
      <PaymentMethodsScreen
        config={{
          hooks,
          callbacks: {
            onClickRedeem: () => navigation.navigate(AppRoute.RedeemCoupon),
            onClickAddCard: () =>
              isGuest
                ? navigation.navigate(AppRoute.Location_AddPaymentMethod, params)
                : navigation.navigate(AppRoute.AddPaymentMethod),
          },
        }}
        style={tw`flex-1`}
      />
    </>
  );
}

/** The saved methods as a step of the checkout beside it: a choice leads back there. */
export function PaymentMethodsStep() {
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const goBack = useGoBack({ fallback: () => navigation.returnTo(AppRoute.Checkout, params) });
  useFreshProfile();
  return (
    <>
      <BackButton onPress={goBack} />
      <PaymentMethodsScreen
        config={{
          hooks,
          callbacks: {
            onClickRedeem: () => navigation.navigate(AppRoute.Location_RedeemCoupon, params),
            onClickAddCard: () => navigation.navigate(AppRoute.Location_AddPaymentMethod, params),
            onSelectPaymentMethod: goBack,
          },
        }}
      />
    </>
  );
}

/** Another tab, or a booking, may have spent or removed what this screen shows. */
function useFreshProfile() {
  const { loadUserProfile } = useUser();
  useScreenFocusEffect(() => void loadUserProfile(), [loadUserProfile]);
}
