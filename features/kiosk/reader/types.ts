import type {
  StripeTerminalProviderProps,
  UserCallbacks,
  useStripeTerminal,
} from "@stripe/stripe-terminal-react-native";
import type { ComponentType } from "react";

export type { PaymentIntent, Reader, StripeError } from "@stripe/stripe-terminal-react-native";

/**
 * What a payment is doing. It decides whether the guest can leave, and whether another payment may
 * begin.
 */
export type ReaderStep =
  | "idle"
  /** Asking the card service for the payment. */
  | "preparing"
  /** Waiting for a card. Nothing is taken yet. */
  | "waiting"
  /** A card was read, so money may be taken. */
  | "charging"
  | "charged";

/** The functions of the card reader's SDK that the kiosk uses. */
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
  /** Asks for permissions. Resolves with those that were denied. */
  requestPermissions: (texts: {
    accessFineLocation: { title: string; message: string; buttonPositive: string };
  }) => Promise<{ error: object | null }>;
}
