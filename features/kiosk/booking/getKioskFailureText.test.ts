import { BookingProblem } from "@/features/booking";

import { ReaderProblem } from "../reader/readerPayments";
import { getKioskFailureText } from "./getKioskFailureText";

const refusal = (message: string) => ({ response: { errors: [{ message }] } });
const atReader = { origin: "stripe", message: "raw" };
const found = (code: string) => ({ origin: "frontend", message: code, code });

test.each<[string, unknown, RegExp]>([
  ["a line that is down", new TypeError("Failed to fetch"), /won't pay twice.*reception/],
  [
    "a reader that doesn't know whether it charged",
    { ...atReader, type: "api_connection_error" },
    /won't pay twice.*reception/,
  ],
  [
    "a reader that is away",
    { ...atReader, refusedBy: "customer", code: ReaderProblem.Unreachable },
    /Nothing was charged. Please try again/,
  ],
  [
    "a payment that has ended",
    { ...atReader, refusedBy: "customer", code: ReaderProblem.Ended },
    /nothing was charged.*few minutes, or ask at reception/,
  ],
  [
    "a card without money",
    { ...atReader, refusedBy: "bank", type: "card_error", localizedMessage: "No money." },
    /^No money. Nothing was charged/,
  ],
  ["an earlier try", found(BookingProblem.EarlierTryUnpaid), /nothing was charged.*reception/],
  ["an earlier guest", found(BookingProblem.OtherUnderWay), /Nothing was charged.*in a minute/],
  ["a lost answer", found(BookingProblem.OutcomeUnknown), /confirmation in your email.*reception/],
  ["a booking that failed", { origin: "api", message: "no room" }, /^Your.*money back.*reception/],
  ["a refusal", refusal("internal"), /money back.*reception/],
  [
    "a coupon that was used up meanwhile",
    refusal("coupon_limit_exceeded"),
    /^COUPON_LIMIT_EXCEEDED\n.*reception/,
  ],
])("tells guests at a counter what %s means, and what to do", (_, error, text) => {
  const shown = getKioskFailureText(error, (status) => status);
  expect(shown).toMatch(text);
  expect(shown).not.toMatch(/another store|another tab|your connection/);
});
