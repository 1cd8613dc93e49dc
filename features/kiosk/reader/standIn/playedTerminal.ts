import { appTranslator } from "@tarvik/i18n/appTranslator";

import type { PaymentIntent, Reader, StripeError, Terminal } from "../types";

export interface PlayedCard {
  number: string;
}

/** What can happen while the reader waits for a card. */
export type Presented = PlayedCard | "cancelKey" | "lost" | "stopped";

interface Reply {
  status?: "cancelled" | "open" | "requires_action" | "succeeded";
  amount?: number;
  currency?: string;
  error?: { type: string; code: string; declineCode: string | null; message: string };
}

interface Options {
  /** Sends a request to the local card service. Rejects if the answer is lost. */
  ask: (operation: string, request: object) => Promise<Reply>;
  /** Waits for a card, or for what ends the wait. */
  waitForCard: (payment: { amount: number; currency: string }) => Promise<Presented>;
  stopWaiting: () => void;
}

type Payments = Omit<
  Terminal,
  "connectReader" | "connectedReader" | "discoverReaders" | "initialize"
>;
type Code = StripeError["code"];

export const playedReader: Reader.Type = {
  serialNumber: "SANDBOX-1",
  deviceType: "stripeM2",
  locationStatus: "set",
  status: "online",
};

export const playedError = (code: Code, about: Partial<StripeError> = {}): StripeError =>
  Object.assign(new Error(about.message ?? code), {
    name: "StripeError" as const,
    code,
    nativeErrorCode: code,
    metadata: {},
    ...about,
  });

const STATUS = {
  cancelled: "canceled",
  open: "requiresPaymentMethod",
  requires_action: "requiresAction",
  succeeded: "succeeded",
} as const;

const NO_CARD: Record<Extract<Presented, string>, Code> = {
  cancelKey: "CANCELED_BY_READER",
  lost: "BLUETOOTH_DISCONNECTED",
  stopped: "CANCELED",
};

/** Simulates the reader's part of a payment. The local card service takes the money. */
export function createPlayedPayments({ ask, waitForCard, stopWaiting }: Options): Payments {
  const cards = new Map<string, PlayedCard>();

  /** Sends a request, and answers in the SDK's format. */
  async function act(operation: string, secret: string, request: object = {}) {
    try {
      const reply = await ask(operation, { clientSecret: secret, ...request });
      if (reply.error) return { error: refusal(reply.error) };
      return { paymentIntent: toIntent(secret, reply) };
    } catch {
      return { error: playedError("STRIPE_API_CONNECTION_ERROR") };
    }
  }

  return {
    retrievePaymentIntent: (secret) => act("retrieve-payment", secret),
    cancelPaymentIntent: ({ paymentIntent }) => act("cancel-payment", paymentIntent.sdkUuid),
    async collectPaymentMethod({ paymentIntent }) {
      const { amount, currency = "" } = paymentIntent;
      const presented = await waitForCard({ amount, currency });
      if (typeof presented === "string") return { error: playedError(NO_CARD[presented]) };
      cards.set(paymentIntent.sdkUuid, presented);
      return { paymentIntent: { ...paymentIntent, status: "requiresConfirmation" } };
    },
    async confirmPaymentIntent({ paymentIntent: { sdkUuid: secret } }) {
      // The reader has already checked that the card is the guest's.
      const request = { card: cards.get(secret), isAtReader: true, authenticated: true };
      return act("confirm-payment", secret, request);
    },
    async cancelCollectPaymentMethod() {
      stopWaiting();
      return {};
    },
  };
}

function toIntent(secret: string, { status = "open", amount = 0, currency }: Reply) {
  const intent: PaymentIntent.Type = {
    sdkUuid: secret,
    amount,
    currency,
    status: STATUS[status],
    created: "",
    livemode: false,
  };
  return intent;
}

function refusal({ type, code, declineCode, message: english }: NonNullable<Reply["error"]>) {
  // The real service answers in the card's language. The sandbox only has English messages.
  const message = appTranslator.language.startsWith("en") ? english : "";
  return playedError(type === "card_error" ? "DECLINED_BY_STRIPE_API" : "STRIPE_API_ERROR", {
    message,
    apiError: { code, declineCode: declineCode ?? "", message },
  });
}
