import type { FailureKind } from "./checkoutError";
import { parseStripeError } from "./stripeErrors";
import { CANCELLED, type CardServiceError } from "./types";

const connection = { message: "No connection", type: "api_connection_error" };
const over = { stripeErrorCode: "payment_intent_unexpected_state", type: "invalid_request_error" };

test.each<[string, CardServiceError, FailureKind]>([
  ["a closed sheet on a phone", { code: CANCELLED, type: null }, "closed"],
  ["a declined card", { code: "Failed", type: "card_error" }, "cardRefused"],
  ["a card that its issuer blocks", { code: "Failed", declineCode: "lost_card" }, "cardRefused"],
  [
    "a wrong answer to the bank",
    {
      stripeErrorCode: "payment_intent_authentication_failure",
      type: "invalid_request_error",
    },
    "cardRefused",
  ],
  ["a bank's page left open", { stripeErrorCode: "bank_question_unanswered" }, "bankUnanswered"],
  ["a payment that is over", over, "paymentExpired"],
  ["a lost line", connection, "noConnection"],
  ["a key that has expired", { type: "invalid_request_error" }, "ownFault"],
  ["an SDK that has thrown", { message: "x is undefined" }, "ownFault"],
])("the card service's error for %s", (_, error, kind) => {
  expect(parseStripeError(error, "CARD")).toMatchObject({ kind, origin: "stripe" });
});
