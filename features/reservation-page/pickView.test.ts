import { pickView } from "./pickView";

const checkedInAt = "2027-03-01T10:00:00Z";
const checkedOutAt = "2027-03-01T18:00:00Z";

test.each([
  // status, with at most one time, with both
  ["CANCELLED", "completed", "completed"],
  ["PROCESSING", "processing", "completed"],
  [null, "processing", "completed"],
  ["CANCELLATION_REQUESTED", "cancellationRequested", "completed"],
  ["NO_SHOW", "noShow", "completed"],
  ["FAILED", "failed", "completed"],
  ["TIMED_OUT", "failed", "completed"],
  ["SOMETHING_NEW", "processing", "completed"],
  ["CONFIRMED", "active", "completed"],
])("a booking that is %s", (status, open, over) => {
  const view = (times: object) => pickView({ status, ...times } as never);
  expect([{}, { checkedInAt }, { checkedOutAt }].map(view)).toEqual([open, open, open]);
  expect(view({ checkedInAt, checkedOutAt })).toBe(over);
});

test("nothing loaded is no state of a booking", () => {
  expect([pickView(undefined), pickView(null)]).toEqual(["none", "none"]);
});
