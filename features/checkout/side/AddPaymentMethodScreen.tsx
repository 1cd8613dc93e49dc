import { SafeAreaView } from "react-native-safe-area-context";

import { AddPaymentMethodScreen as CardEntry, PaymentProvider } from "@/features/payments";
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

export function AddPaymentMethod() {
  const { config, onGoBack } = useAddPaymentMethodScreenConfig();
  return (
    <>
      <BackButton onPress={onGoBack} />
      <CardEntry config={config} />
    </>
  );
}
