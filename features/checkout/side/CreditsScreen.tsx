import { SafeAreaView } from "react-native-safe-area-context";

import { usePaymentMethods } from "@/features/booking";
import { useUser } from "@/features/customer";
import { PaymentMethodsScreen, PaymentProvider } from "@/features/payments";
import { useAuth } from "@tarvik/auth/useAuth";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { BackButton } from "./BackButton";
import { RouteStoreProvider } from "./RouteStoreProvider";
import { useRemovePaymentMethod } from "./useRemovePaymentMethod";

const hooks = { useUser, usePaymentMethods, useRemovePaymentMethod };

/** The customer's credits and saved payment methods. */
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
  // During a booking, guests can add a card without signing in first.
  const isGuest = !authenticated && Boolean(params.locationId);
  const goBack = useGoBack({ fallback: () => navigation.returnTo(AppRoute.Settings) });
  useFreshProfile();
  return (
    <>
      <WalletHeader onGoBack={goBack} />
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

/** Like the menu's other pages, it has a title and a path in wide windows. */
function WalletHeader({ onGoBack }: { onGoBack: () => void }) {
  const { t } = useTranslation();
  if (useIsCompact()) return <BackButton onPress={onGoBack} />;
  const title = t("screen.settingsScreen.wallet");
  return (
    <ScreenHeader
      title={title}
      breadcrumbStep={[
        { name: t("screen.settingsScreen.search") },
        { name: t("screen.settingsScreen.menu") },
        { name: title, active: true },
      ]}
      onGoBack={onGoBack}
      innerViewStyle={tw`max-w-[512px]`}
    />
  );
}

/**
 * The saved payment methods, next to the store in wide windows. Choosing one leads back to the
 * checkout.
 */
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

/** Loads the profile again: a booking or another tab may have spent credits or removed cards. */
function useFreshProfile() {
  const { loadUserProfile } = useUser();
  useScreenFocusEffect(() => void loadUserProfile(), [loadUserProfile]);
}
