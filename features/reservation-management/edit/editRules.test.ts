import type { Reservation } from "@/features/booking";
import { DateTime } from "@tarvik/utils/dateTime";

import {
  getEditedStay,
  getEditLines,
  isEditDone,
  isUnpayable,
  noChoices,
  type ReconciledQuote,
  toEditInput,
  toExtraProducts,
  type EditChoices,
} from "./editRules";

const zone = "America/New_York";
const fresh = {
  id: "R1",
  status: "CONFIRMED",
  bags: 2,
  checkInMethod: "MANUAL",
  // The same moment as 10:00 in New York.
  checkInDate: "2026-05-01T14:00:00Z",
  checkOutDate: "2026-05-01T18:00:00-04:00",
  products: [{ type: "BAG_STANDARD", quantity: 2 }],
  store: { city: { timezone: zone } },
} as Reservation;
const handedIn = { ...fresh, checkedInAt: "2026-05-01T14:05:00Z" };
const paidThere = { ...fresh, payments: [{ paymentProvider: "store" }] } as Reservation;

const at = (hour: number) => DateTime.fromObject({ year: 2026, month: 5, day: 1, hour }, { zone });
const dates = (checkIn: number, checkOut: number) => ({
  ...noChoices,
  dates: { checkIn: at(checkIn), checkOut: at(checkOut) },
});
const bags = (standard: number, compact = 0): EditChoices => ({
  extraProducts: toExtraProducts(fresh, [
    { type: "BAG_STANDARD", quantity: standard },
    { type: "BAG_COMPACT", quantity: compact },
  ]),
});

const asBooked = "10-18 BAG_STANDARD 2";
test.each<[string, Reservation, EditChoices, string, isChanged: boolean]>([
  ["nothing", fresh, noChoices, asBooked, false],
  ["the booked times, written in another way", fresh, dates(10, 18), asBooked, false],
  ["a later pick-up", fresh, dates(10, 21), "10-21 BAG_STANDARD 2", true],
  ["a small bag more", fresh, bags(2, 1), "10-18 BAG_STANDARD 2, BAG_COMPACT 1", true],
  ["a bag less", fresh, bags(1), "10-18 BAG_STANDARD 1", true],
  ["another size", fresh, bags(0, 1), "10-18 BAG_COMPACT 1", true],
  [
    "another drop-off, but the bags are in by now",
    handedIn,
    dates(12, 20),
    "10-20 BAG_STANDARD 2",
    true,
  ],
  ["a bag less, but the bags are in by now", handedIn, bags(1), asBooked, false],
  ["a bag less, to be paid at the counter", paidThere, bags(1), asBooked, false],
  ["another drop-off, to be paid there", paidThere, dates(12, 18), "12-18 BAG_STANDARD 2", true],
  [
    "a bag more, where the booking lists no sizes",
    { ...fresh, products: [] },
    bags(3),
    "10-18 BAG_STANDARD 3",
    true,
  ],
])("chosen: %s", (_, reservation, choices, expected, isChanged) => {
  const stay = getEditedStay(reservation, choices);
  const { checkInDate, checkOutDate, products } = toEditInput("R1", stay);
  const hours = [checkInDate, checkOutDate].map((text) => text.slice(11, 13)).join("-");
  const sent = products.map(({ type, quantity }) => `${type} ${quantity}`).join(", ");
  expect(`${hours} ${sent}`).toBe(expected);
  expect(stay.isChanged).toBe(isChanged);
  expect(isEditDone(reservation, stay)).toBe(!isChanged);
});

test("a drop-off that fell between two seconds is sent as it is booked", () => {
  const moved = { ...handedIn, checkInDate: "2026-05-01T14:00:07.345Z" };
  expect(toEditInput("R1", getEditedStay(moved, bags(3))).checkInDate).toBe(
    "2026-05-01T10:00:07.345",
  );
});

test("without any bag there is nothing to store", () => {
  const stay = getEditedStay(fresh, bags(0));
  expect(stay).toMatchObject({ isChanged: true, hasProducts: false });
});

test("each amount has its payment method, credits come last", () => {
  const card = { brand: "visa", last4: "4242" };
  const quote = (changes: Partial<ReconciledQuote>) => getEditLines(changes as ReconciledQuote);
  expect(
    quote({
      total: 900,
      paymentBreakdown: [
        { source: "CREDITS", amount: 300 },
        { source: "STORE", amount: 0 },
        { source: "CARD", amount: 600 },
      ],
    }),
  ).toEqual([
    { source: "CARD", amount: 600, card: undefined },
    { source: "CREDITS", amount: 300, card: undefined },
  ]);
  expect(
    quote({ total: -600, refundBreakdown: [{ destination: "CARD", amount: 600, payment: card }] }),
  ).toEqual([{ source: "CARD", amount: 600, card }]);
});

test.each([
  // what paid the booking, what would pay the difference, whether a card is saved, the result
  [[], "CARD", false, true],
  [["credits"], "CARD", false, true],
  [[], "CARD", true, false],
  [["stripe"], "CARD", false, false],
  [["credits", "braintree"], "CARD", false, false],
  [[], "CREDITS", false, false],
  [["store"], "STORE", false, false],
] as const)(
  "paid by %j, more from %s, with a saved card: %s, nothing can be added: %s",
  (providers, source, hasSavedCard, expected) => {
    const payments = providers.map((paymentProvider) => ({ paymentProvider }));
    const quote = { total: 940, paymentBreakdown: [{ source, amount: 940 }] };
    expect(isUnpayable({ payments } as never, quote as never, hasSavedCard)).toBe(expected);
  },
);
