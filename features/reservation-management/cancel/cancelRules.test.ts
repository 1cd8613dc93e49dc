import { getEffectiveReason, isMoveWorthwhile, toAlternative, toRefundReason } from "./cancelRules";
import { isFeedbackEnough } from "./feedbackRules";

test.each([
  ["store_closed", "OTHER", "LOCATION_TOO_FAR", "STORE_CLOSED"],
  [null, "OTHER", "LOCATION_TOO_FAR", "OTHER"],
  ["", undefined, "LOCATION_TOO_FAR", "LOCATION_TOO_FAR"],
  ["no_such_reason", undefined, undefined, undefined],
] as const)(
  "of %s, %s and %s the reason sent is %s",
  (cancellationReason, chosen, linked, sent) => {
    expect(getEffectiveReason({ cancellationReason }, chosen, linked)).toBe(sent);
  },
);

test("nothing unknown is taken from a link", () => {
  expect(toRefundReason("<script>")).toBeUndefined();
  expect(toAlternative("constructor")).toBe("search");
  expect(toAlternative("refund")).toBe("refund");
});

const checkedInAt = "2027-03-01T10:00:00Z";
test.each([
  [{}, "STORE_CLOSED", true],
  [{}, "PAID_WITH_CASH_INSTEAD", false],
  [{}, "WRONG_BAG_NUMBER", false],
  [{ reservationSource: "PARTNER_ACQUIRED" }, "STORE_CLOSED", false],
  [{ checkedInAt }, "STORE_CLOSED", false],
  [{ checkedInAt, checkInSource: "AUTO" }, "STORE_CLOSED", true],
] as const)("for %j and %s another store is offered: %s", (fields, reason, isOffered) => {
  const reservation = { status: "CONFIRMED", ...fields } as never;
  expect(isMoveWorthwhile(reservation, reason)).toBe(isOffered);
});

test.each([
  ["OTHER", "  ", false],
  ["OTHER", "x", true],
  ["PAID_WITH_CASH_INSTEAD", "  nine char ", false],
  ["PAID_WITH_CASH_INSTEAD", "ten chars!", true],
  ["STORE_CLOSED", "", true],
] as const)("for %s the words %j are enough: %s", (reason, text, isEnough) => {
  expect(isFeedbackEnough(reason, text)).toBe(isEnough);
});
