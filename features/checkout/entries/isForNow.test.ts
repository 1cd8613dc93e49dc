import { DateTime } from "@tarvik/utils/dateTime";

import { isForNow } from "./isForNow";

// The whole feature needs native code, which tests don't have.
jest.mock("@/features/booking", () => jest.requireActual("@/features/booking/dates/whereAreBags"));

const now = DateTime.fromISO("2027-03-04T20:30", { zone: "Asia/Tokyo" });

test.each<[string, boolean, Partial<Parameters<typeof isForNow>[0]>]>([
  ["is of today", true, {}],
  ["has been under way since yesterday", true, { checkInDate: "2027-03-03T10:00" }],
  ["is of tomorrow", false, { checkInDate: "2027-03-05T00:30", checkOutDate: "2027-03-05T18:00" }],
  [
    "was of yesterday",
    false,
    { checkInDate: "2027-03-03T10:00", checkOutDate: "2027-03-03T18:00" },
  ],
  [
    "ended yesterday with the bags still inside",
    true,
    {
      checkInDate: "2027-03-03T10:00",
      checkOutDate: "2027-03-03T18:00",
      checkedInAt: "2027-03-03T10:10",
      checkInSource: "PARTNER",
    },
  ],
  ["has its bags back", false, { checkedOutAt: "2027-03-04T18:00" }],
  ["was cancelled", false, { status: "CANCELLED" }],
])("a booking that %s brings somebody to the door: %s", (_, expected, given) => {
  const booking = {
    status: "CONFIRMED",
    checkInDate: "2027-03-04T10:00",
    checkOutDate: "2027-03-04T22:00",
    ...given,
  };
  expect(isForNow(booking, now)).toBe(expected);
});
