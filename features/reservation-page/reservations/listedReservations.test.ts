import { awaitsReview, type ListedReservation, toListedReservations } from "./listedReservations";

const booking = (id: string, fields: Partial<ListedReservation>) =>
  ({ id, status: "CONFIRMED", ...fields }) as ListedReservation;

test("lists bookings that were once confirmed, the latest real drop-off first", () => {
  const list = toListedReservations([
    booking("planned", { checkInDate: "2026-12-20T12:00:00+01:00" }),
    booking("dropped off early", {
      checkInDate: "2026-12-20T18:00:00+01:00",
      checkedInAt: "2026-12-20T10:30:00Z",
    }),
    booking("cancelled", { status: "CANCELLED", checkInDate: "2026-12-21T09:00:00Z" }),
    booking("unpaid", { status: "TIMED_OUT", checkInDate: "2026-12-22T09:00:00Z" }),
    booking("on its way", { status: "PROCESSING", checkInDate: "2026-12-22T09:00:00Z" }),
    // Both the account and the device know this one.
    booking("planned", { checkInDate: "2026-12-20T12:00:00+01:00" }),
  ]);

  expect(list.map(({ id }) => id)).toEqual(["cancelled", "planned", "dropped off early"]);
});

test.each<[string, Partial<ListedReservation>, boolean]>([
  ["picked up", {}, true],
  ["reviewed", { review: { completedAt: "2026-12-21T10:00:00Z" } }, false],
  ["still in the store", { checkedOutAt: null }, false],
  ["without a review to write", { review: null }, false],
  ["cancelled", { status: "CANCELLED" }, false],
])("a booking that is %s awaits a review: %p %p", (_, fields, isAwaited) => {
  const stay = { checkedOutAt: "2026-12-20T18:00:00Z", review: { completedAt: null } };
  expect(awaitsReview(booking("any", { ...stay, ...fields }))).toBe(isAwaited);
});
