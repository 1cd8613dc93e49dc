import { getReferralLink } from "@tarvik/deep-links/getReferralLink";

import { getTotal } from "./useReferralsTransactions";

test.each(["Ann", "Mary Jane", "x&coupon=MINE#", "Zoë 🧳"])(
  "a referral link keeps the name %s intact",
  (friend) => {
    const { searchParams } = new URL(getReferralLink({ code: "A&B", firstName: friend }));
    const expected = { coupon: "A&B", referralModal: "true", friend };
    expect(Object.fromEntries(searchParams)).toEqual(expected);
  },
);

test("earnings are summed up for each currency", () => {
  const amounts = [500, 500, 500];
  const currencies = ["EUR", "USD", "EUR"];
  const transactions = amounts.map((amount, index) => ({ amount, currency: currencies[index] }));
  expect(getTotal(transactions)).toBe("€10, $5");
  expect(getTotal([])).toBe("$0");
});
