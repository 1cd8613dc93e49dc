/*
 * Checks that the price lines of a quote add up to the amount to pay by card, for baskets in every
 * store of a simulated world. Each quote comes straight from the back end's pricing and goes
 * through the app's own parsing and line building. Refused requests are skipped, so the counts at
 * the end make sure that enough prices were checked and that each expected kind of line came up.
 */
import { parsePriceQuote } from "@/features/booking/quote/priceQuote";
import { getPriceLines } from "@/features/booking/quote/priceLines";

import { createAccount } from "../server/accounts";
import { createBackend } from "../server/backend";
import { Clock } from "../server/clock";
import { grantCredits } from "../server/coupons";
import { quoteStay } from "../server/pricing";
import { Refusal } from "../server/refusal";
import type { Caller, Item } from "../server/types";
import { createWorld, type Store } from "../world";

const world = createWorld({ seed: 1, today: "2027-03-02" });
const backend = createBackend({ world, clock: new Clock(Date.parse("2027-03-02T09:00:00Z")) });

/** One basket with two pieces of the first product, and one that adds one of every other. */
function basketsFor({ products }: Store): Item[][] {
  // With products A, B and C, the baskets are two A, and two A with one B and one C.
  const all = products.map(({ type }, index) => ({ type, quantity: index === 0 ? 2 : 1 }));
  return [all.slice(0, 1), all];
}

test("the lines of every price add up to what is left to pay", () => {
  const account = createAccount(backend, { email: "kim@example.com", emailVerified: true });
  for (const currency of new Set(world.cities.map((city) => city.currency)))
    grantCredits(backend, account, { amount: 300, currency, name: "A gift" });
  const caller: Caller = { account, nonce: null, nonces: {}, platform: null, appName: null };

  const kinds = new Map<string, number>();
  let quotes = 0;
  for (const store of world.stores)
    for (const source of ["ONLINE", "WALK_IN", "PARTNER_ACQUIRED"] as const)
      for (const products of basketsFor(store))
        for (const [couponCode, lastDay] of [
          ["TARVIK10", 4],
          ["", 6],
        ] as const) {
          // A last day of 4 makes a stay of one hour, and 6 makes one of two days and an hour.
          const stay = { checkIn: "2027-03-04T11:00", checkOut: `2027-03-0${lastDay}T12:00` };
          const request = { storeId: store.id, source, products, couponCode, ...stay };
          try {
            const reply = quoteStay(backend, caller, { ...request, useCredits: !couponCode });
            const quote = parsePriceQuote(reply as Parameters<typeof parsePriceQuote>[0]);
            if (!quote) throw new Error("Not a valid quote");
            const lines = getPriceLines(quote);
            const sum = lines.reduce((total, { amount }) => total + amount, 0);
            // The request stands on both sides so that a mismatch shows which one failed. The sum
            // must match exactly, so lines that lower the price need negative amounts.
            expect({ ...request, sum }).toEqual({ ...request, sum: quote.totalToPayWithCard });
            for (const { kind } of lines) kinds.set(kind, (kinds.get(kind) ?? 0) + 1);
            quotes += 1;
          } catch (error) {
            // Only refusals are skipped. An unreadable quote or a wrong sum lands here too, and
            // must still fail the test.
            if (!(error instanceof Refusal)) throw error;
          }
        }
  expect(quotes).toBeGreaterThan(800);
  expect([...kinds.keys()].sort()).toEqual(["credits", "discount", "fees", "product", "promotion"]);
});
