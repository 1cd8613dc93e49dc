import type { ComponentType } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import type { Charge } from "./chargeStore";
import type { BillingAddress } from "./checkoutError";

export interface BillingDetails {
  name?: string | null;
  email?: string | null;
  phone?: string | null;
  address?: BillingAddress | null;
}

/** An error from the card service's SDK. */
export interface CardServiceError {
  /** The SDK's general code. "Canceled" means that the customer has closed a sheet. */
  code?: string;
  /** The service's own code. */
  stripeErrorCode?: string | null;
  declineCode?: string | null;
  message?: string;
  localizedMessage?: string | null;
  type?: string | null;
}

export const CANCELLED = "Canceled";

/** The customer has left the bank's question unanswered. No money was taken. */
export const BANK_UNANSWERED = "bank_question_unanswered";

/**
 * The payment was cancelled, mostly because the customer took too long, or it was made before. Ask
 * which before telling anybody.
 */
export const PAYMENT_OVER = "payment_intent_unexpected_state";

/** The service's type for errors that mean that it couldn't be reached. */
export const CONNECTION_LOST = "api_connection_error";

/** What the card service knows about a payment. Empty if it doesn't say. */
export interface PaymentFacts {
  /** Whether the money is taken or being taken. */
  isTaken?: boolean;
  /** In hundredths of the currency's unit, even for currencies without cents. */
  amount?: number;
}

export interface CardServiceSettings {
  publishableKey: string;
  merchantIdentifier: string;
  /** The connected account that takes the charge. Absent if it is the merchant's own. */
  connectedAccountId?: string;
}

export interface ServicePaymentMethod {
  id: string;
  billingDetails: BillingDetails;
}

export type PaymentMethodResult =
  | { paymentMethod: ServicePaymentMethod; error?: undefined }
  | { paymentMethod?: undefined; error: CardServiceError };

export interface WalletCheck {
  testEnv: boolean;
  existingPaymentMethodRequired: boolean;
}

export interface WalletRequest {
  label: string;
  /** In the currency's smallest unit. */
  amount: number;
  /** In whole units, as a text. */
  amountText: string;
  currency: string;
  testEnv: boolean;
  merchantName: string;
}

export interface CardFieldProps {
  postalCodeEnabled: boolean;
  errorColor: string;
  fontSize: number;
  style?: StyleProp<ViewStyle>;
  onChange: (isComplete: boolean) => void;
  onFocus: () => void;
  onBlur: () => void;
}

export interface WalletButtonProps {
  /** Shows "Set up" instead of "Pay". */
  isSetUp: boolean;
  onPress: () => void;
  /** The charge to show on the sheet, for buttons that open it themselves. */
  charge: Charge | undefined;
  /** Called by buttons that open the sheet themselves: if they are removed, their sheet closes. */
  onSheet: (isOpen: boolean) => void;
}

/** What the app needs from the card service. */
export interface CardSdk {
  setUp: (settings: CardServiceSettings) => Promise<void>;
  isWalletSupported: (check?: WalletCheck) => Promise<boolean>;
  confirmPayment: (
    clientSecret: string,
    paymentMethodId: string,
  ) => Promise<{ error?: CardServiceError }>;
  /** Rejects if the service can't be reached. */
  readPayment: (clientSecret: string) => Promise<PaymentFacts>;
  /** Saves the card in the card field. */
  confirmCardSetup: (
    clientSecret: string,
    billingDetails?: BillingDetails,
  ) => Promise<{ error?: CardServiceError }>;
  createCardPaymentMethod: () => Promise<PaymentMethodResult>;
  createWalletPaymentMethod: (request: WalletRequest) => Promise<PaymentMethodResult>;
  dismissWallet: () => Promise<void>;
  CardField: ComponentType<CardFieldProps>;
  /** Shown below the card field. */
  CardHint?: ComponentType;
  WalletButton: ComponentType<WalletButtonProps>;
  /** Shows the SDK's sheets, if it doesn't open them itself. */
  Sheets?: ComponentType;
}
