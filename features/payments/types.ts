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

/** An error as the card-payment service's SDK words it. */
export interface CardServiceError {
  /** The SDK's general code, "Canceled" when the customer has closed a sheet. */
  code?: string;
  /** The service's own code. */
  stripeErrorCode?: string | null;
  declineCode?: string | null;
  message?: string;
  localizedMessage?: string | null;
  type?: string | null;
}

export const CANCELLED = "Canceled";

/** The customer has come back without an answer to the bank's question. Nothing was taken. */
export const BANK_UNANSWERED = "bank_question_unanswered";

/** What the service knows of a payment; empty when it doesn't tell. */
export interface PaymentFacts {
  /** The money is taken or on its way. */
  isTaken?: boolean;
  /** Hundredths of the currency's unit, for every currency. */
  amount?: number;
}

export interface CardServiceSettings {
  publishableKey: string;
  merchantIdentifier: string;
  /** The account that charges; absent for the merchant's own. */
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
  /** In the smallest unit that the currency has. */
  amount: number;
  /** In whole units, for the sheet that wants a text. */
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
  /** Invites to set the wallet up instead of paying with it. */
  isSetUp: boolean;
  onPress: () => void;
  /** What a button that opens the sheet by itself shows there. */
  charge: Charge | undefined;
  /** Told by such a button alone, which would take its sheet with it. */
  onSheet: (isOpen: boolean) => void;
}

/** All that the app asks of the card-payment service. */
export interface CardSdk {
  setUp: (settings: CardServiceSettings) => Promise<void>;
  isWalletSupported: (check?: WalletCheck) => Promise<boolean>;
  confirmPayment: (
    clientSecret: string,
    paymentMethodId: string,
  ) => Promise<{ error?: CardServiceError }>;
  /** Rejects when the service can't be reached. */
  readPayment: (clientSecret: string) => Promise<PaymentFacts>;
  /** Saves the card that stands in the card field. */
  confirmCardSetup: (
    clientSecret: string,
    billingDetails?: BillingDetails,
  ) => Promise<{ error?: CardServiceError }>;
  createCardPaymentMethod: () => Promise<PaymentMethodResult>;
  createWalletPaymentMethod: (request: WalletRequest) => Promise<PaymentMethodResult>;
  dismissWallet: () => Promise<void>;
  CardField: ComponentType<CardFieldProps>;
  /** Stands below the card field. */
  CardHint?: ComponentType;
  WalletButton: ComponentType<WalletButtonProps>;
  /** Where an SDK that draws its sheets itself shows them. */
  Sheets?: ComponentType;
}
