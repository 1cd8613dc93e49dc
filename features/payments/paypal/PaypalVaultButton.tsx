import { tw } from "@tarvik/theme/tw";
import { useRef, useState } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import type { CheckoutError } from "../checkoutError";
import { usePayment } from "../PaymentKitProvider";
import { PaymentMethods } from "../paymentMethods";
import { CANCELLED } from "../types";
import { parseBraintreeError } from "./parseBraintreeError";
import { PaypalButton } from "./PaypalButton";
import { requestBillingAgreement } from "./requestBillingAgreement";
import type { PaypalApproval } from "./types";

export interface PaypalVaultButtonProps {
  /** PayPal's page is about to open. */
  onPress?: () => void;
  onApprove: (approval: PaypalApproval) => void;
  onError?: (error: CheckoutError) => void;
  onCancel?: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

const nothing = () => {};

/** Asks the customer for PayPal's approval. */
export function PaypalVaultButton({
  onPress = nothing,
  onApprove,
  onError = nothing,
  onCancel = nothing,
  disabled = false,
  style,
}: PaypalVaultButtonProps) {
  const { braintreeTokenizationKey: clientToken, merchantName: displayName } = usePayment();
  const [isBusy, setIsBusy] = useState(false);
  const isPressed = useRef(false);

  async function press() {
    // The second tap of a double one comes before the button is drawn as busy.
    if (isPressed.current) return;
    isPressed.current = true;
    setIsBusy(true);
    onPress();
    const { error, payload } = await requestBillingAgreement({ clientToken, displayName });
    isPressed.current = false;
    setIsBusy(false);
    if (error?.code === CANCELLED) onCancel();
    else if (error) onError(parseBraintreeError(error, PaymentMethods.Paypal));
    else onApprove(payload);
  }

  return (
    <PaypalButton
      disabled={disabled || isBusy}
      onPress={() => void press()}
      style={[tw`rounded-full`, style]}
    />
  );
}
