import type { CheckoutError, ConfirmPayment, PaymentFacts } from "@/features/payments";
import { parseStripeError } from "@/features/payments/stripeErrors";
import { toHundredths } from "@tarvik/i18n/currency";

import { type CardError, confirmSetup } from "../../server/cards";
import { confirmPayment, retrievePayment } from "../../server/reservations";
import { overNetwork } from "./overNetwork";
import { MINUTE, type Press, type Stage } from "./stage";

export const CARDS = {
  "a card": "4242424242424242",
  "an empty card": "4000000000009995",
  "a card whose bank asks": "4000002500003155",
} as const;

export type CardName = keyof typeof CARDS;

/** A card from a wallet, or a saved one. */
type Method = { card: CardName } | { savedId: string };

const lost: CheckoutError = {
  kind: "noConnection",
  origin: "stripe",
  paymentMethod: "CARD",
  message: "Lost",
};

const describe = ({ code, ...error }: CardError) =>
  parseStripeError({ ...error, code: "Failed", stripeErrorCode: code }, "CARD");

type InApp = <Value>(promise: Promise<Value>) => Promise<Value>;

/** Plays the card service for one run of the app. A secret stands for one payment. */
export function createCards(stage: Stage, inApp: InApp) {
  const { backend, random, sleep, say, oneOf, openQuestions, paidBy, person } = stage;
  const secrets = new Map<string, ReturnType<ConfirmPayment>>();

  const readPayment = (clientSecret: string, isUnderWay = false) =>
    inApp(
      overNetwork(stage, "the question", (): PaymentFacts => {
        const payment = retrievePayment(backend, { clientSecret });
        if ("error" in payment) return {};
        const { status, amount, currency } = payment;
        const isTaken = isUnderWay || status === "succeeded";
        return { isTaken, amount: toHundredths(amount, currency) };
      }),
    );

  /** People take their time, refuse, close the question, or leave it until it is too late. */
  async function answerBank() {
    const answer = oneOf(["yes", "yes", "yes", "no", "closed", "late"] as const);
    await inApp(sleep(answer === "late" ? 11 * MINUTE : random.integer(3 * MINUTE)));
    say(`   answers the bank: ${answer}`);
    return answer;
  }

  const doesBankAsk = (method: Method) =>
    "card" in method
      ? method.card === "a card whose bank asks"
      : person.account?.cards.find(({ id }) => id === method.savedId)?.outcome === "authenticate";

  async function confirm(
    clientSecret: string,
    method: Method,
    press: Press,
  ): ReturnType<ConfirmPayment> {
    let authenticated: boolean | undefined;
    let isUnderWay = false;
    const card =
      "card" in method
        ? { card: { number: CARDS[method.card] } }
        : { paymentMethodId: method.savedId };
    const pay = () => {
      const intent = backend.intents.get(clientSecret);
      const wasOpen = intent?.kind === "payment" && intent.status === "open";
      const reply = confirmPayment(backend, { clientSecret, ...card, authenticated });
      const status = "status" in reply && reply.status;
      if (wasOpen && status === "succeeded") paidBy.set(intent.reservationId, press);
      return reply;
    };
    const send = () =>
      inApp(overNetwork(stage, "the payment", pay)).catch((error) => {
        isUnderWay = error.isUnderWay;
      });

    let result = await send();
    if (result && "status" in result && result.status === "requires_action") {
      const approve = () => {
        authenticated = true;
        pay();
      };
      openQuestions.add(approve);
      const given = await answerBank();
      const answer = authenticated ? "yes" : given;
      openQuestions.delete(approve);
      authenticated = answer === "yes" || answer === "late";
      result = await send();
      if (answer === "closed") return { error: { ...lost, kind: "closed" } };
    }
    if (result && "status" in result) return undefined;
    const error = result ? describe(result.error) : lost;
    if (error.kind === "cardRefused") return { error };
    // If the bank asks the customer, nothing is taken before they answer.
    const mayArrive = isUnderWay && (authenticated || !doesBankAsk(method));
    const payment = await readPayment(clientSecret, mayArrive).catch(() => undefined);
    if (payment?.isTaken === false) return { error };
    // If nobody can tell whether it was paid, the payment may be confirmed once more.
    if (!payment) secrets.delete(clientSecret);
    return undefined;
  }

  return {
    readPayment: (clientSecret: string) => readPayment(clientSecret),

    payWith: (method: Method, press: Press) => (clientSecret: string) => {
      const known = secrets.get(clientSecret) ?? confirm(clientSecret, method, press);
      secrets.set(clientSecret, known);
      void known.then((result) => result?.error && secrets.delete(clientSecret));
      return known;
    },

    /** Saves the card in the card field. */
    async save(clientSecret: string, card: CardName): ReturnType<ConfirmPayment> {
      const send = (authenticated?: boolean) =>
        inApp(
          overNetwork(stage, "the card", () =>
            confirmSetup(backend, { clientSecret, card: { number: CARDS[card] }, authenticated }),
          ),
        );
      try {
        let reply = await send();
        if ("status" in reply && reply.status === "requires_action") {
          // People look for their bank's app, and the half hour that they have chosen may pass.
          await inApp(sleep(random.integer(15 * MINUTE)));
          reply = await send(true);
        }
        if ("status" in reply) return undefined;
        return { error: describe(reply.error) };
      } catch {
        return { error: lost };
      }
    },
  };
}
