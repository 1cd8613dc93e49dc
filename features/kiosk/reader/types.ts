import type {
  StripeTerminalProviderProps,
  UserCallbacks,
  useStripeTerminal,
} from "@stripe/stripe-terminal-react-native";
import type { ComponentType } from "react";

export type { PaymentIntent, Reader, StripeError } from "@stripe/stripe-terminal-react-native";

/** Tells what a payment is doing, so that nobody else pays it and nobody leaves it half done. */
export type ReaderStep =
  | "idle"
  /** Asking the card service for the payment. */
  | "preparing"
  /** For a card. Up to here nothing is taken. */
  | "waiting"
  /** The card has been read: money may be moving. */
  | "charging"
  | "charged";

/** What the kiosk asks of the card reader's SDK, in the SDK's own words. */
export type Terminal = Pick<
  ReturnType<typeof useStripeTerminal>,
  | "cancelCollectPaymentMethod"
  | "cancelPaymentIntent"
  | "collectPaymentMethod"
  | "confirmPaymentIntent"
  | "connectReader"
  | "connectedReader"
  | "discoverReaders"
  | "initialize"
  | "retrievePaymentIntent"
>;

export interface TerminalSdk {
  TerminalProvider: ComponentType<StripeTerminalProviderProps>;
  useTerminal: (callbacks: UserCallbacks) => Terminal;
  /** Asks the person at the tablet; resolves with what was denied. */
  requestPermissions: (texts: {
    accessFineLocation: { title: string; message: string; buttonPositive: string };
  }) => Promise<{ error: object | null }>;
}
