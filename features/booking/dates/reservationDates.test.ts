import { getCheckedInAt, getCheckedOutAt, isLocker, isManualCICO } from "./reservationDates";

test("a reservation's dates are read on the store's clock", () => {
  const reservation = {
    checkInDate: "2027-03-01T01:00:00Z",
    checkedInAt: "2027-03-01T02:00:00Z",
    checkOutDate: "2027-03-01T08:00:00Z",
    checkedOutAt: null,
    store: { city: { timezone: "Asia/Tokyo" } },
  };
  expect(getCheckedInAt(reservation).toFormat("HH:mm")).toBe("11:00");
  expect(getCheckedOutAt(reservation).toFormat("HH:mm")).toBe("17:00");
});

test("check-in methods", () => {
  expect(isManualCICO({ checkInMethod: "AUTO", store: { checkInMethod: "MANUAL" } })).toBe(false);
  expect(isManualCICO({ store: { checkInMethod: "MANUAL" } })).toBe(true);
  expect(isManualCICO({ checkInMethod: "MANUAL_CUSTOMER" })).toBe(false);
  expect(
    [undefined, "AUTO", "LOCKER_APP", "LOCKER_CUSTOMER"].map((m) => isLocker(m as never)),
  ).toEqual([false, false, true, true]);
});
