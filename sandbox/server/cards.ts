import type { Backend, Card, CardOutcome, Intent } from "./types";

/** The test numbers that card services publish. All other numbers are refused. */
export const TEST_CARDS: readonly {
  number: string;
  brand: string;
  outcome: CardOutcome;
  /** The card can be saved, but paying with it fails. */
  canBeSaved?: boolean;
  about: string;
}[] = [
  { number: "4242424242424242", brand: "visa", outcome: "ok", about: "pays" },
  { number: "5555555555554444", brand: "mastercard", outcome: "ok", about: "pays" },
  { number: "378282246310005", brand: "american-express", outcome: "ok", about: "pays" },
  { number: "4000000000000002", brand: "visa", outcome: "lost_card", about: "is declined" },
  {
    number: "4000000000009995",
    brand: "visa",
    outcome: "insufficient_funds",
    about: "has no money",
  },
  { number: "4000000000000069", brand: "visa", outcome: "expired_card", about: "has expired" },
  { number: "4000000000000127", brand: "visa", outcome: "incorrect_cvc", about: "wrong code" },
  {
    number: "4000000000000341",
    brand: "visa",
    outcome: "insufficient_funds",
    canBeSaved: true,
    about: "can be saved, then has no money",
  },
  {
    number: "4000002500003155",
    brand: "visa",
    outcome: "authenticate",
    about: "asks the customer to confirm",
  },
];

/** Payment methods that were never saved, as a phone's wallet sends them. */
const READY_METHODS: Readonly<Record<string, CardOutcome>> = {
  pm_card_visa: "ok",
  pm_card_chargeDeclined: "lost_card",
  pm_card_chargeDeclinedInsufficientFunds: "insufficient_funds",
  pm_card_authenticationRequired: "authenticate",
};

export type CardDetails = {
  number?: string | null;
  expMonth?: number | string | null;
  expYear?: number | string | null;
};

export type CardRequest = {
  clientSecret?: string | null;
  paymentMethodId?: string | null;
  card?: CardDetails | null;
  /** Whether the card was held to a store's reader. */
  isAtReader?: boolean | null;
  /** What the customer has answered, if the card asks for confirmation. */
  authenticated?: boolean | null;
};

export type CardError = {
  /** Only a "card_error" has a message for customers. */
  type: "card_error" | "invalid_request_error";
  code: string;
  declineCode: string | null;
  message: string;
};
export type CardAnswer = { status: "requires_action" | "succeeded" } | { error: CardError };

const MESSAGES: Readonly<Record<string, string>> = {
  expired_card: "Your card has expired.",
  incorrect_cvc: "Your card's security code is incorrect.",
  insufficient_funds: "Your card has insufficient funds.",
  incorrect_number: "Your card number is incorrect.",
  unknown_payment_method: "This payment method is not known.",
  authentication_failed: "The payment method failed its authentication; provide another one.",
};

const OWN_CODES = ["expired_card", "incorrect_cvc", "incorrect_number", "unknown_payment_method"];

export function cardError(reason: string, kind: Intent["kind"] = "payment"): { error: CardError } {
  const message = MESSAGES[reason] ?? "Your card was declined.";
  if (reason === "authentication_failed") {
    return requestError(`${kind}_intent_authentication_failure`, message);
  }
  const isOwnCode = OWN_CODES.includes(reason);
  return {
    error: {
      type: "card_error",
      code: isOwnCode ? reason : "card_declined",
      declineCode: isOwnCode ? null : reason,
      message,
    },
  };
}

export const requestError = (code: string, message: string): { error: CardError } => ({
  error: { type: "invalid_request_error", code, declineCode: null, message },
});

export const whyUnresolved = ({ card }: CardRequest) =>
  card?.number ? "incorrect_number" : "unknown_payment_method";

/**
 * Finds the card of a request: a typed one, one that this customer has saved, or one from a wallet.
 */
export function resolveCard(
  backend: Backend,
  request: CardRequest,
  saved: readonly Card[],
): (Card & { canBeSaved: boolean }) | null {
  const number = request.card?.number?.replace(/\D/g, "");
  if (number) {
    const known = TEST_CARDS.find((each) => each.number === number);
    if (!known) return null;
    const { brand, canBeSaved } = known;
    const outcome = hasExpired(backend, request.card) ? "expired_card" : known.outcome;
    const id = `pm_${backend.random.text(20)}`;
    const worksWhenSaved = outcome === "ok" || outcome === "authenticate" || Boolean(canBeSaved);
    return { id, brand, last4: number.slice(-4), outcome, canBeSaved: worksWhenSaved };
  }
  const card = saved.find(({ id }) => id === request.paymentMethodId);
  if (card) return { ...card, canBeSaved: true };
  const outcome = READY_METHODS[request.paymentMethodId ?? ""];
  const id = request.paymentMethodId ?? "";
  return outcome ? { id, brand: "visa", last4: "4242", outcome, canBeSaved: false } : null;
}

function hasExpired(backend: Backend, card: CardDetails | null | undefined): boolean {
  const month = Number(card?.expMonth);
  const year = Number(card?.expYear) % 100;
  if (!month || Number.isNaN(year)) return false;
  return Date.UTC(2000 + year, month) <= backend.clock.now();
}

/**
 * Returns why the card can't be used now, or null if it can. `authenticated` is the customer's
 * answer to a card that asks for confirmation.
 */
export function refusalOf(
  backend: Backend,
  card: Card,
  authenticated: boolean | null | undefined,
): string | null {
  const ordered = backend.switches.declineNextCard;
  if (ordered) {
    backend.switches.declineNextCard = null;
    return ordered;
  }
  if (card.outcome === "authenticate")
    return authenticated === false ? "authentication_failed" : null;
  return card.outcome === "ok" ? null : card.outcome;
}

/** Yen and won have no smaller unit, so the card service counts whole ones. */
export const toSmallestUnit = (hundredths: number, currency: string) =>
  ["JPY", "KRW"].includes(currency) ? Math.round(hundredths / 100) : hundredths;

/** Saves a card with the secret of a set-up. The profile lists it at once. */
export function confirmSetup(backend: Backend, request: CardRequest): CardAnswer {
  const intent = backend.intents.get(request.clientSecret ?? "");
  const account = intent?.kind === "setup" ? backend.accounts.get(intent.accountId) : undefined;
  if (intent?.kind !== "setup" || !account)
    return requestError("resource_missing", "There is no such card set-up.");
  if (intent.status === "succeeded") return { status: "succeeded" };
  const card = resolveCard(backend, request, account.cards);
  if (!card) return cardError(whyUnresolved(request));
  const refusal = card.canBeSaved
    ? card.outcome === "authenticate" && request.authenticated === false
      ? "authentication_failed"
      : null
    : card.outcome;
  if (refusal) return cardError(refusal, "setup");
  if (card.outcome === "authenticate" && !request.authenticated)
    return { status: "requires_action" };
  intent.status = "succeeded";
  const { id, brand, last4, outcome } = card;
  if (!account.cards.some((each) => each.id === id))
    account.cards.push({ id, brand, last4, outcome });
  return { status: "succeeded" };
}
