import { type RefundAnswer, refundPlan } from "./refundPlan";

const answer = (refundPolicy: string, money: number, credits: number) =>
  ({
    refundPolicy,
    currency: "GBP",
    breakdown: [
      { amount: money, source: "CARD" },
      { amount: credits, source: "CREDITS" },
    ],
  }) as RefundAnswer;

const toCredits = (credits: number) => ({
  preferredPolicy: "REFUND_TO_CREDITS",
  money: 0,
  credits,
});

test.each([
  [
    "bags at the store",
    answer("MANUAL_REFUND", 900, 0),
    answer("MANUAL_REFUND", 900, 0),
    "request",
  ],
  ["nothing paid", answer("NO_REFUND", 0, 0), answer("NO_REFUND", 0, 0), "nothing"],
  [
    "free",
    answer("REFUND_SAME_PAYMENT_METHOD", 0, 0),
    answer("REFUND_TO_CREDITS", 0, 0),
    "nothing",
  ],
  [
    "credits only, or less than an hour left",
    answer("REFUND_TO_CREDITS", 0, 900),
    answer("REFUND_TO_CREDITS", 0, 900),
    [toCredits(900)],
  ],
  [
    "partly with credits",
    answer("REFUND_SAME_PAYMENT_METHOD", 600, 300),
    answer("REFUND_TO_CREDITS", 0, 900),
    [{ preferredPolicy: "REFUND_SAME_PAYMENT_METHOD", money: 600, credits: 300 }],
  ],
  [
    "card",
    answer("REFUND_SAME_PAYMENT_METHOD", 900, 0),
    answer("REFUND_TO_CREDITS", 0, 900),
    [toCredits(900), { preferredPolicy: "REFUND_SAME_PAYMENT_METHOD", money: 900, credits: 0 }],
  ],
])("%s", (_, sameWay, asCredits, expected) => {
  const plan = refundPlan(sameWay, asCredits);
  expect(plan.kind === "refund" ? plan.ways : plan.kind).toEqual(expected);
});
