import { useTarvikSdk } from "@/api/hooks";
import { usePaymentMethods } from "@/features/booking";
import { useUser } from "@/features/customer";
import { AuthMethods } from "@tarvik/auth/authError";
import { MarketingConsentCheckbox } from "@tarvik/auth/MarketingConsentCheckbox";
import { useAuth } from "@tarvik/auth/useAuth";
import { Datadog } from "@tarvik/datadog/datadog";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useWhileFocused } from "@tarvik/navigation/useWhileFocused";
import type { AddCredentialFormConfig } from "@tarvik/rn-app/AddCredentialForm";
import { tw } from "@tarvik/theme/tw";

/** Decides which screen follows the contact form. */
export function useAddCredentialScreenConfig(): AddCredentialFormConfig {
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const sdk = useTarvikSdk();
  // The screens after this one lead straight back to the checkout.
  const withReturn = { ...params, returnRoute: AppRoute.Checkout };

  const onGoBack = useWhileFocused(() => {
    if (navigation.canGoBack()) navigation.goBack();
    else {
      navigation.reset({
        routes: [
          { name: AppRoute.Search, params },
          { name: AppRoute.Checkout, params },
        ],
      });
    }
  });
  const onNeedsCreditCard = useWhileFocused(() =>
    navigation.navigate(AppRoute.Location_AddPaymentMethod, withReturn),
  );

  return {
    hooks: { useUser, useAuth, usePaymentMethods },
    queries: {
      async isUserRegistered(credentials) {
        const { isUserRegistered } = await sdk.IsUserRegistered(credentials);
        return { isUserRegistered: Boolean(isUserRegistered) };
      },
    },
    callbacks: {
      onGoBack,
      onNeedsCreditCard,
      onNeedsLogin: (value, authMethod) =>
        navigation.navigate(AppRoute.BookingLogin, {
          ...withReturn,
          [authMethod === AuthMethods.Email ? "requestForEmail" : "requestForPhone"]: value,
          authMethod,
        }),
      onRegistrationFailed: (error) => void Datadog.addError(error),
    },
    emailFormExtraFields: <MarketingConsentCheckbox style={tw`mt-2`} />,
  };
}
