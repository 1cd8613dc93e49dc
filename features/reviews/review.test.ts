import { appTranslator } from "@tarvik/i18n/appTranslator";

import {
  getReviewReasonChips,
  isCompletedReview,
  isValidReservation,
  toStars,
  withRating,
} from "./review";

jest.spyOn(appTranslator, "t").mockImplementation(((key: string) => key) as never);

test.each([
  [1, 1],
  [5, 5],
  ["4", 4],
  [0, undefined],
  [6, undefined],
  [4.5, undefined],
  ["abc", undefined],
  ["", undefined],
  [undefined, undefined],
  [[4, 5], undefined],
])("a link's rating %p means %p stars", (value, stars) => expect(toStars(value)).toBe(stars));

test.each([
  [5, 3, undefined],
  [3, 4, undefined],
  [5, 4, ["OTHER"]],
  [2, 1, ["OTHER"]],
  [undefined, 5, ["OTHER"]],
])("from %p stars to %p the reasons become %p", (rating, next, reasons) =>
  expect(withRating({ rating, reasons: ["OTHER"] }, next)).toEqual({ rating: next, reasons }),
);

it("offers the reasons that fit the stars, shuffled, with 'Something else' last", () => {
  const codes = (rating?: number) => getReviewReasonChips(rating).map(({ value }) => value);
  expect(codes(4)).toHaveLength(7);
  expect(codes(4)).toContain("FRIENDLY_STAFF");
  expect(new Set(codes(3)).size).toBe(9);
  expect(codes()).toContain("STORE_CLOSED");
  expect(codes(4).at(-1)).toBe("OTHER");
  const reversed = getReviewReasonChips(4, () => 0).map(({ value }) => value);
  expect(reversed).not.toEqual(getReviewReasonChips(4, () => 0.999).map(({ value }) => value));
});

it("knows a finished review and a booking that can be reviewed", () => {
  expect(isCompletedReview({ completedAt: "2027-03-02T10:00:00Z", rating: 1 })).toBe(true);
  expect(isCompletedReview({ completedAt: "2027-03-02T10:00:00Z" })).toBe(false);
  expect(isCompletedReview({ rating: 5 })).toBe(false);
  expect(isValidReservation({ currency: "EUR", amount: 0 })).toBe(true);
  expect(isValidReservation({ currency: "", amount: 5 })).toBe(false);
  expect(isValidReservation({ currency: "EUR" })).toBe(false);
});
