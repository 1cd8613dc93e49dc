import {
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
  [{ status: "CONFIRMED", checkedInAt, checkInSource: "AUTO" }, ["Confirmed", "green"]],
  [
    { status: "CONFIRMED", checkedInAt, checkInSource: "PARTNER", pin: "1234" },
    ["Checked in", "primary"],
  ],
  [
    { status: "CONFIRMED", checkedInAt, checkInSource: "CUSTOMER", checkInMethod: "LOCKER_APP" },
    ["Dropped off", "blue"],
  ],
  // A booking without a tag must not break the list.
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
