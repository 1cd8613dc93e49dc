import { getChangeRules, getPaidWith, howToCancel, howToEdit, PaidWith } from "./changeRules";

const owner = { isOwner: true, isSharedView: false };
const status = "CONFIRMED";
const checkedInAt = "2027-03-01T10:00:00Z";
const checkInSource = "AUTO";
const checkedOutAt = "2027-03-01T18:00:00Z";
const atCounter = [{ paymentProvider: "store", status: "pending" }] as never;

test.each([
  // method, before the drop-off, after it
  ["LOCKER_APP", { canEdit: false, canCancel: true }, { canEdit: false, canCancel: false }],
  ["LOCKER_CUSTOMER", { canEdit: false, canCancel: true }, { canEdit: false, canCancel: false }],
  ["MANUAL", { canEdit: true, canCancel: true }, { canEdit: true, canCancel: false }],
  ["MANUAL_CUSTOMER", { canEdit: true, canCancel: true }, { canEdit: true, canCancel: true }],
  ["AUTO", { canEdit: true, canCancel: true }, { canEdit: true, canCancel: true }],
  // Without a method of its own, the booking doesn't take the store's.
  [null, { canEdit: true, canCancel: true }, { canEdit: true, canCancel: true }],
] as const)("changes to a booking with the check-in method %s", (checkInMethod, before, after) => {
  expect(getChangeRules({ status, checkInMethod }, owner)).toMatchObject(before);
  expect(getChangeRules({ status, checkInMethod, checkedInAt }, owner)).toMatchObject(after);
  for (const viewer of [
    { isOwner: true, isSharedView: true },
    { isOwner: false, isSharedView: false },
  ]) {
    expect(getChangeRules({ status, checkInMethod }, viewer)).toMatchObject({
      canEdit: false,
      canCancel: false,
    });
  }
});

test("once the bags are in, a booking paid at the counter is changed there", () => {
  const isUpToStore = (fields: object) =>
    getChangeRules({ status, checkInMethod: "MANUAL", ...fields }, owner).isUpToStore;
  expect(isUpToStore({ payments: atCounter })).toBe(false);
  expect(isUpToStore({ payments: atCounter, checkedInAt })).toBe(true);
  expect(isUpToStore({ payments: [], checkedInAt })).toBe(false);
});

test.each([
  [{ status: "CANCELLED" }, "result", "none"],
  [{ status: "CANCELLATION_REQUESTED", checkedInAt }, "result", "none"],
  [{ status: "PROCESSING" }, "none", "none"],
  [{ status, checkedInAt, checkedOutAt }, "none", "none"],
  [{ status, checkedInAt, checkInMethod: "LOCKER_APP" }, "help", "support"],
  [{ status, checkedInAt, checkInMethod: "MANUAL" }, "help", "pickUpAndMoreBags"],
  [{ status, checkedInAt, checkInMethod: "AUTO" }, "request", "pickUpAndMoreBags"],
  [{ status, checkedInAt, checkInMethod: "AUTO", payments: atCounter }, "counter", "counter"],
  // If it was checked in by the clock alone, the customer may still be standing outside.
  [{ status, checkedInAt, checkInSource, checkInMethod: "MANUAL" }, "request", "pickUpAndMoreBags"],
  [{ status, checkInMethod: "LOCKER_APP" }, "cancel", "support"],
  [{ status, checkInMethod: "AUTO", payments: atCounter }, "cancel", "datesAndMoreBags"],
  [{ status, checkInMethod: "MANUAL" }, "cancel", "datesAndBags"],
] as const)("%j can be cancelled by: %s, changed by: %s", (reservation, cancel, edit) => {
  expect([howToCancel(reservation), howToEdit(reservation)]).toEqual([cancel, edit]);
});

test.each([
  [{ credits: 500, stripe: 700 }, PaidWith.PartiallyWithCredits],
  [{ credits: 0, stripe: 700 }, PaidWith.CardOrWallet],
  [{ credits: 500 }, PaidWith.Credits],
  [{ store: 900 }, PaidWith.DirectPayment],
  [{ store: 900, braintree: 100 }, PaidWith.CardOrWallet],
  [{}, PaidWith.DirectPayment],
])("%j is paid: %s", (paid, expected) => {
  const payments = Object.entries(paid).map(([paymentProvider, amount]) => ({
    paymentProvider,
    amount,
  }));
  expect(getPaidWith({ payments: payments as never })).toBe(expected);
});
