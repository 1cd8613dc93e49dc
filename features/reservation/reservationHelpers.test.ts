import {
  areBagsInside,
  getPendingDirectPaymentAmount,
  getReservationTagProps,
  getTranslatedCancellationReason,
  isBookingChatEnabled,
  nonCancelledLockers,
} from "./reservationHelpers";

const checkedInAt = "2027-03-01T10:00:00Z";
const checkedOutAt = "2027-03-01T18:00:00Z";

test.each([
  [{ status: "CANCELLED" }, ["Cancelled", "red"]],
  [{ status: "CANCELLATION_REQUESTED", checkedInAt, checkedOutAt }, ["Cancelled", "red"]],
  [{ status: "NO_SHOW" }, ["No show", "grey"]],
  [{ status: "CONFIRMED", checkedInAt, checkedOutAt }, ["Completed", "grey"]],
  [{ status: "CONFIRMED", pin: "1234" }, ["Confirmed", "green"]],
  [{ status: "CONFIRMED", checkedInAt, checkInSource: "PARTNER" }, ["Confirmed", "green"]],
  [
    { status: "CONFIRMED", checkedInAt, checkInSource: "PARTNER", pin: "1234" },
    ["Checked in", "primary"],
  ],
  [
    { status: "CONFIRMED", checkedInAt, checkInSource: "CUSTOMER", checkInMethod: "LOCKER_APP" },
    ["Dropped off", "blue"],
  ],
  // Such a booking once took the whole list down.
  [{ status: "FAILED", checkedInAt, checkedOutAt }, [undefined, undefined]],
  [{ status: "SOMETHING_NEW" }, [undefined, undefined]],
])("the tag of %j", (reservation, expected) => {
  const tag = getReservationTagProps(reservation as never);
  expect([tag?.text, tag?.color]).toEqual(expected);
});

test("a cancellation's reason is read in any case, and an unknown one is another", () => {
  const texts = ["wrong_dates", "TEST_BOOKING", "toString", "", null].map(
    getTranslatedCancellationReason,
  );
  expect(texts).toEqual(["Wrong drop-off/pickup time", "Other", "Other", "Other", "Other"]);
});

test("what is due at the store adds up its open payments alone", () => {
  const payments = [
    { paymentProvider: "store", status: "pending", amount: 1000 },
    { paymentProvider: "store", status: "pending", amount: 550 },
    { paymentProvider: "store", status: "succeeded", amount: 1000 },
    { paymentProvider: "stripe", status: "pending", amount: 700 },
  ];
  expect(getPendingDirectPaymentAmount({ payments } as never)).toBe(1550);
  expect(getPendingDirectPaymentAmount({ payments: [] })).toBe(0);
  expect(getPendingDirectPaymentAmount({ payments: null })).toBeUndefined();
});

test("cancelled doors don't count, and a written review ends the chat", () => {
  const lockers = ["NEW", "CANCELLED", "CHECKED_OUT"].map((status) => ({ status }));
  const kept = nonCancelledLockers({ lockers } as never).map(({ status }) => status);
  expect(kept).toEqual(["NEW", "CHECKED_OUT"]);
  expect(nonCancelledLockers({ lockers: null })).toEqual([]);

  const reviews = [null, { completedAt: null }, { completedAt: checkedOutAt }];
  expect(reviews.map((review) => isBookingChatEnabled({ review } as never))).toEqual([
    true,
    true,
    false,
  ]);
});

describe("whether the bags are inside", () => {
  const door = (status: string) => ({ status, externalReservationId: "door-1" });
  const statuses = ["CONFIRMED", "NO_SHOW", "CANCELLATION_REQUESTED", "CANCELLED", "FAILED"];

  test.each([
    ["nobody came", {}, false],
    ["the store took them in", { checkedInAt, checkInSource: "PARTNER" }, true],
    ["the team noted it", { checkedInAt, checkInSource: "ADMIN" }, true],
    ["nobody knows who noted it", { checkedInAt, checkInSource: null }, true],
    ["only the drop-off's time has come", { checkedInAt, checkInSource: "AUTO" }, false],
    ["they were handed back", { checkedInAt, checkedOutAt, checkInSource: "PARTNER" }, false],
    ["a door is booked", { lockers: [door("NEW")] }, false],
    ["one door of two holds them", { lockers: [door("NEW"), door("CHECKED_IN")] }, true],
    ["the doors are empty again", { lockers: [door("CHECKED_OUT")] }, false],
    [
      "a door holds them since the clock's check-in",
      { checkedInAt, checkInSource: "AUTO", lockers: [door("CHECKED_IN")] },
      true,
    ],
  ])("%s", (_, stay, expected) => {
    const answers = statuses.map((status) => areBagsInside({ status, ...stay } as never));
    expect(answers).toEqual(statuses.map(() => expected));
  });

  test.each([
    ["CANCELLED", true],
    ["NEW", true],
    ["CHECKED_OUT", false],
  ])("a door that was seen to open, and is %s", (status, expected) => {
    const booking = { lockers: [door(status)] } as never;
    expect(areBagsInside(booking, ["door-1"])).toBe(expected);
    expect(areBagsInside(booking, ["another"])).toBe(false);
  });
});
