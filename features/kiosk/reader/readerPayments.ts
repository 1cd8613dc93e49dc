import { type CheckoutError, type PaymentFacts, PaymentMethods } from "@/features/payments";
import { toHundredths } from "@tarvik/i18n/currency";

import type { PaymentIntent, ReaderStep, StripeError, Terminal } from "./types";

/** Why nothing was charged, where no bank has refused. */
export const ReaderProblem = {
  /** On the tablet or on the reader itself. */
  Stopped: "reader_stopped",
  /** The reader or the card service was out of reach before a card was read. */
  Unreachable: "reader_unreachable",
  /** This payment was ended before, and the back end may not have noticed yet. */
  Ended: "reader_payment_ended",
} as const;

interface Environment {
  getTerminal: () => Terminal;
  onStep: (step: ReaderStep) => void;
  sleep: (ms: number) => Promise<void>;
}

interface Run {
  isStopped: boolean;
  /** The card has been read: nothing stops the payment any more. */
  isCharging: boolean;
  /** Resolves when the reader didn't stop in time: its answer counts no more. */
  isGivenUp: Promise<void>;
  giveUp: () => void;
}

const TAKEN: (string | undefined)[] = ["succeeded", "processing", "requiresCapture"];
const DECLINED: string[] = ["DECLINED_BY_STRIPE_API", "DECLINED_BY_READER"];
const STOPPED: string[] = ["CANCELED", "CANCELED_BY_READER", "CUSTOMER_CONSENT_REQUIRED"];

/** How long a reader may take to stop, and the service to end a payment. */
const STOP_MS = 5000;
/** Then the booking's own state tells more than an answer that may never come. */
const CHARGE_MS = 45_000;
const ANSWER_MS = 20_000;
/** Between questions to a service that doesn't answer: half a minute in all. */
const QUESTION_PAUSES_MS = [1000, 2000, 4000, 8000, 15_000];

const failure = (error: Partial<CheckoutError>): CheckoutError => ({
  origin: "stripe",
  paymentMethod: PaymentMethods.Reader,
  message: error.code ?? "",
  ...error,
});
/** Whoever presses again pays this very payment, not another one. */
const unknown = () => failure({ type: "api_connection_error" });
const untaken = (code: string) => failure({ code, refusedBy: "customer" });

/** Takes payments on the card reader, one at a time. */
export function createReaderPayments({ getTerminal, sleep, ...environment }: Environment) {
  let run: Run | undefined;
  let step: ReaderStep = "idle";
  /** Secrets of payments whose card has been read: money may have been taken. */
  const charging = new Set<string>();

  function onStep(next: ReaderStep) {
    step = next;
    environment.onStep(next);
  }

  /** Without an error the money is taken, or only the booking's own state can tell. */
  async function confirmPayment(secret: string) {
    const mine = (run = startRun());
    onStep("preparing");
    try {
      const error = await takePayment(mine, secret).catch(() =>
        // An SDK that isn't set up throws in place of an answer.
        charging.has(secret) ? unknown() : untaken(ReaderProblem.Unreachable),
      );
      onStep(error ? "idle" : "charged");
      return error && { error };
    } finally {
      if (run === mine) run = undefined;
    }
  }

  async function takePayment(mine: Run, secret: string): Promise<CheckoutError | undefined> {
    const terminal = getTerminal();
    const found = await retrieve(secret);
    if (found.error) {
      return charging.has(secret) ? unknown() : untaken(ReaderProblem.Unreachable);
    }
    const payment = found.paymentIntent;
    if (TAKEN.includes(payment.status)) return undefined;
    if (payment.status === "canceled") return untaken(ReaderProblem.Ended);
    if (mine.isStopped) return end(payment, untaken(ReaderProblem.Stopped));

    onStep("waiting");
    const collected = await Promise.race([
      terminal.collectPaymentMethod({ paymentIntent: payment }),
      mine.isGivenUp,
    ]);
    // A stop can come too late for the reader, never for the customer's money.
    if (mine.isStopped || !collected) return end(payment, untaken(ReaderProblem.Stopped));
    if (collected.error) {
      const isStopped = STOPPED.includes(collected.error.code);
      return end(payment, untaken(ReaderProblem[isStopped ? "Stopped" : "Unreachable"]));
    }

    mine.isCharging = true;
    onStep("charging");
    charging.add(secret);
    const isLate = sleep(CHARGE_MS).then(() => undefined);
    return Promise.race([charge(collected.paymentIntent, secret), isLate]);
  }

  async function charge(paymentIntent: PaymentIntent.Type, secret: string) {
    const { error } = await getTerminal().confirmPaymentIntent({ paymentIntent });
    if (!error) return undefined;
    if (!DECLINED.includes(error.code)) return findOut(secret);
    charging.delete(secret);
    const refusal = failure({ ...describe(error), type: "card_error", refusedBy: "bank" });
    return end(paymentIntent, refusal);
  }

  /** Otherwise the booking would hold its place, and keep the same person from paying in cash. */
  async function end(payment: PaymentIntent.Type, reason: CheckoutError) {
    await cancel(payment);
    return reason;
  }

  async function cancel(paymentIntent: PaymentIntent.Type) {
    const cancelling = getTerminal().cancelPaymentIntent({ paymentIntent });
    const answer = await Promise.race([cancelling, sleep(STOP_MS)]);
    return Boolean(answer && !answer.error);
  }

  /** For one whose charge or whose end was lost on the way. */
  async function endPayment(secret: string) {
    const { paymentIntent } = await retrieve(secret);
    if (!paymentIntent || TAKEN.includes(paymentIntent.status)) return false;
    return paymentIntent.status === "canceled" || cancel(paymentIntent);
  }

  async function retrieve(secret: string) {
    const answer = await Promise.race([
      getTerminal().retrievePaymentIntent(secret),
      sleep(ANSWER_MS),
    ]);
    return answer ?? { paymentIntent: undefined, error: { apiError: undefined } };
  }

  /** The answer to a charge was lost. */
  async function findOut(secret: string) {
    for (const pause of QUESTION_PAUSES_MS) {
      const { paymentIntent } = await retrieve(secret);
      if (paymentIntent) {
        const isTaken = TAKEN.includes(paymentIntent.status);
        return isTaken ? undefined : unknown();
      }
      await sleep(pause);
    }
    return undefined;
  }

  /** Ends the wait for a card; once one has been read, nothing stops it. */
  async function cancelPayment() {
    if (!run || run.isStopped || run.isCharging) return;
    const mine = run;
    mine.isStopped = true;
    void sleep(STOP_MS).then(mine.giveUp);
    await getTerminal().cancelCollectPaymentMethod();
  }

  async function readPayment(secret: string): Promise<PaymentFacts> {
    const { paymentIntent, error } = await retrieve(secret);
    if (error) {
      // The service itself has answered, and doesn't tell.
      if (error.apiError) return {};
      throw unknown();
    }
    const { status, amount, currency } = paymentIntent;
    return {
      isTaken: TAKEN.includes(status),
      amount: currency ? toHundredths(amount, currency) : undefined,
    };
  }

  /** Another booking begins: what became of the last payment no longer matters. */
  function startAnew() {
    if (!run) onStep("idle");
  }

  return {
    confirmPayment,
    cancelPayment,
    endPayment,
    readPayment,
    startAnew,
    getStep: () => step,
  };
}

export type ReaderPayments = ReturnType<typeof createReaderPayments>;

function startRun(): Run {
  let giveUp = () => {};
  const isGivenUp = new Promise<void>((resolve) => (giveUp = resolve));
  return { isStopped: false, isCharging: false, isGivenUp, giveUp };
}

function describe({ message, apiError }: StripeError): Partial<CheckoutError> {
  return {
    code: apiError?.code,
    declineCode: apiError?.declineCode,
    message,
    // Only the service's own words are meant for customers, and in the card's language.
    localizedMessage: apiError?.message,
  };
}
