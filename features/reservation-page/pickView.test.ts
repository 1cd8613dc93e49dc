import { pickView } from "./pickView";

const checkedInAt = "2027-03-01T10:00:00Z";
const checkedOutAt = "2027-03-01T18:00:00Z";
const door = (status: string) => ({ lockers: [{ status, externalReservationId: "door-1" }] });

/** The store doesn't have the bags, as far as anybody knows. */
const outside = [
  {},
  { checkedInAt, checkInSource: "AUTO" },
  { checkedOutAt },
  door("NEW"),
  door("CANCELLED"),
];
const inside = [
  { checkedInAt },
  { checkedInAt, checkInSource: "PARTNER" },
  { checkedInAt, checkInSource: "CUSTOMER", ...door("CHECKED_IN") },
  door("CHECKED_IN"),
];
const back = [
  { checkedInAt, checkedOutAt },
  { checkedInAt, checkedOutAt, ...door("CHECKED_OUT") },
];

test.each([
  // status, before the bags came, while they are inside, after their pick-up
  ["CANCELLED", "completed", "bagsInside", "completed"],
  ["PROCESSING", "processing", "bagsInside", "completed"],
  [null, "processing", "bagsInside", "completed"],
  ["CANCELLATION_REQUESTED", "cancellationRequested", "bagsInside", "completed"],
  ["NO_SHOW", "noShow", "bagsInside", "completed"],
  ["FAILED", "failed", "bagsInside", "completed"],
  ["TIMED_OUT", "failed", "bagsInside", "completed"],
  ["SOMETHING_NEW", "processing", "bagsInside", "completed"],
  ["CONFIRMED", "active", "active", "completed"],
])("a booking that is %s", (status, ...expected) => {
  const views = [outside, inside, back].map((stays) => [
    ...new Set(stays.map((stay) => pickView({ status, ...stay } as never))),
  ]);
  expect(views).toEqual(expected.map((view) => [view]));
  const hasOpened = pickView({ status, ...door("CANCELLED") } as never, ["door-1"]);
  expect(hasOpened).toBe(expected[1]);
});

test("there is no view until the booking is loaded", () => {
  expect([pickView(undefined), pickView(null)]).toEqual(["none", "none"]);
});
