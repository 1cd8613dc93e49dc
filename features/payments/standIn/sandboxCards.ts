import { Config } from "@tarvik/config/config";
import { appTranslator } from "@tarvik/i18n/appTranslator";
import { toHundredths } from "@tarvik/i18n/currency";
import { loseRequest } from "@tarvik/utils/getQueryErrorMessage";
import { sleep } from "@tarvik/utils/sleep";

import { CANCELLED, type CardServiceError, CONNECTION_LOST, type PaymentFacts } from "../types";
import { askCustomer } from "./BankQuestion";

interface Refusal {
  type: string;
  code: string;
  declineCode: string | null;
  message: string;
}
type Reply = { status: "succeeded" | "requires_action"; error?: undefined } | { error: Refusal };
type PaymentReply =
  | { status: "succeeded" | "open"; amount: number; currency: string; error?: undefined }
  | { error: Refusal };

interface Request {
  clientSecret?: string;
  paymentMethodId?: string;
  card?: { number: string; expMonth: string; expYear: string };
  authenticated?: boolean;
}

const PAUSES_MS = [300, 1000];

/**
 * Sends a request, up to three times. That is safe, as the service takes each payment only once.
 */
export async function post<Answer = Reply>(operation: string, request: Request): Promise<Answer> {
  for (let attempt = 0; ; attempt++) {
    try {
      const response = await fetch(`${Config.cardService.url}/${operation}`, {
        method: "POST",
        headers: { "content-type": "application/json" },
        body: JSON.stringify(request),
      });
      if (!response.ok) throw new Error(`The card service answered ${response.status}.`);
      return await response.json();
    } catch (error) {
      const pause = PAUSES_MS[attempt];
      if (pause === undefined) loseRequest(error);
      await sleep(pause);
    }
  }
}

export async function readPayment(clientSecret: string): Promise<PaymentFacts> {
  const reply = await post<PaymentReply>("retrieve-payment", { clientSecret });
  if (reply.error) return {};
  const { status, amount, currency } = reply;
  return { isTaken: status === "succeeded", amount: toHundredths(amount, currency) };
}

/**
 * Confirms a payment or a card. If the bank has a question, asks the customer and sends the answer.
 */
export async function confirm(
  operation: "confirm-payment" | "confirm-setup",
  request: Request,
): Promise<{ error?: CardServiceError }> {
  try {
    let reply = await post(operation, request);
    if (!reply.error && reply.status === "requires_action") {
      const answer = await askCustomer();
      // Also tell the service if the customer closes the question. Otherwise the payment would stay
      // open.
      reply = await post(operation, { ...request, authenticated: answer === true });
      if (answer === undefined) {
        return { error: { code: CANCELLED, message: "The payment has been cancelled" } };
      }
    }
    if (!reply.error) return {};
    const { type, code, declineCode, message } = reply.error;
    // The sandbox has English messages only.
    const localizedMessage = appTranslator.language.startsWith("en") ? message : undefined;
    const text = { message, localizedMessage };
    return { error: { code: "Failed", stripeErrorCode: code, declineCode, ...text, type } };
  } catch (error) {
    return { error: { code: "Failed", message: String(error), type: CONNECTION_LOST } };
  }
}
