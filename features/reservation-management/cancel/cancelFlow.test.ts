import {
  type CancelEvent,
  cancelFlow,
  canStepBack,
  getCancelPage,
  openCancelFlow,
} from "./cancelFlow";

const fromReasons = openCancelFlow({ isRebookRoute: false, wasCancelled: false });
const fromStores = openCancelFlow({ isRebookRoute: true, wasCancelled: false });
const afterCancellation = openCancelFlow({ isRebookRoute: true, wasCancelled: true });

/** Answers belong to the latest request, unless they name another `attempt`. */
type Played = CancelEvent | { type: CancelEvent["type"]; canSendPhoto?: boolean };

const play = (flow = fromReasons, events: readonly Played[] = []) =>
  events.reduce<typeof flow>(
    (current, event) => cancelFlow(current, { attempt: current.attempt, ...event } as CancelEvent),
    flow,
  );

const choose = (reason: string) => ({ type: "reason", reason }) as CancelEvent;
const proceed: Played = { type: "continue" };
const stores: Played = { type: "storesFound" };
const ready: Played = { type: "ready", canSendPhoto: true };
const noCamera: Played = { type: "ready", canSendPhoto: false };
const skip: Played = { type: "photoSkipped" };
const close: Played = { type: "closeSheet" };
const back: Played = { type: "back" };
const cancel: Played = { type: "cancel" };
const closed = choose("STORE_CLOSED");
const tooFar = choose("LOCATION_TOO_FAR");
const other = choose("OTHER");

test.each([
  ["a reason that says enough", fromReasons, [tooFar, proceed, ready], "pickReason question"],
  ["a reason that needs words", fromReasons, [other, proceed], "addFeedback"],
  ["the words were written", fromReasons, [other, proceed, proceed, ready], "addFeedback question"],
  ["other stores are found", fromReasons, [tooFar, proceed, stores], "rebook"],
  [
    "no other store is wanted",
    fromReasons,
    [tooFar, proceed, stores, proceed, ready],
    "rebook question",
  ],
  ["a closed store", fromReasons, [closed, proceed, ready], "pickReason photo"],
  [
    "a closed store, without a camera",
    fromReasons,
    [closed, proceed, noCamera],
    "pickReason question",
  ],
  [
    "no photo of the closed store",
    fromReasons,
    [closed, proceed, ready, skip],
    "pickReason question",
  ],
  [
    "the photo is asked for once",
    fromReasons,
    [closed, proceed, ready, skip, close, closed, proceed, ready],
    "pickReason question",
  ],
  [
    "the photo is asked for again after another reason",
    fromReasons,
    [closed, proceed, ready, skip, close, tooFar, closed, proceed, ready],
    "pickReason photo",
  ],
  [
    "back closes the sheet first",
    fromReasons,
    [other, proceed, proceed, ready, back],
    "addFeedback",
  ],
  ["back from the words", fromReasons, [other, proceed, back], "pickReason"],
  ["back from the stores", fromReasons, [tooFar, proceed, stores, back], "pickReason"],
  ["back where the stores come first", fromStores, [back], "rebook"],
  [
    "nothing closes while the request is out",
    fromReasons,
    [tooFar, proceed, ready, cancel, back],
    "pickReason question",
  ],
  [
    "a refused cancellation",
    fromReasons,
    [tooFar, proceed, ready, cancel, { type: "cancelFailed" }, back],
    "pickReason",
  ],
] as const)("%s", (_, opening, events, expected) => {
  const { step, sheet } = play(opening, events);
  expect([step, sheet].filter(Boolean).join(" ")).toBe(expected);
});

test.each([
  ["a step back", back],
  ["another reason", tooFar],
  ["a second press", proceed],
])("an answer that comes after %s changes nothing", (_, event) => {
  const asked = play(fromReasons, [closed, proceed]);
  const later = play(asked, [event]);
  for (const type of ["storesFound", "ready", "checkEnded", "photoSaved"] as const) {
    const late = { type, attempt: asked.attempt, canSendPhoto: true } as CancelEvent;
    expect(cancelFlow(later, late)).toBe(later);
  }
});

test("back leaves the screen only from its first step", () => {
  expect(canStepBack(fromReasons)).toBe(false);
  expect(canStepBack(fromStores)).toBe(false);
  expect(canStepBack(play(fromStores, [proceed, ready]))).toBe(true);
  expect(canStepBack(play(fromReasons, [other, proceed]))).toBe(true);
});

test("each question about the refund begins without a choice", () => {
  const method: Played = { type: "refundMethod", method: "REFUND_TO_CREDITS" };
  const chosen = play(fromReasons, [tooFar, proceed, ready, method]);
  expect(chosen.refundMethod).toBe("REFUND_TO_CREDITS");
  expect(play(chosen, [close, proceed, ready]).refundMethod).toBeUndefined();
});

const checkedInAt = "2027-03-01T10:00:00Z";
const atCounter = { checkedInAt, payments: [{ paymentProvider: "store" }] };
test.each([
  ["not checked in", fromReasons, {}, "pickReason"],
  ["not checked in, for another store", fromStores, {}, "rebook"],
  ["bags in the store", fromReasons, { checkedInAt }, "pickReason"],
  ["bags in the store, for another store", fromStores, { checkedInAt }, "help"],
  ["bags in a locker", fromReasons, { checkedInAt, checkInMethod: "LOCKER_APP" }, "help"],
  ["to be paid at the counter", fromReasons, atCounter, "counter"],
  ["picked up", fromReasons, { checkedInAt, checkedOutAt: checkedInAt }, "booking"],
  ["cancelled meanwhile", fromStores, { status: "CANCELLED" }, "result"],
  ["cancelled before", afterCancellation, { status: "CANCELLED" }, "rebook"],
  ["cancelled here", play(fromReasons, [cancel, { type: "cancelled" }]), {}, "result"],
])("a booking that is %s", (_, flow, fields, page) => {
  expect(getCancelPage(flow, { status: "CONFIRMED", ...fields } as never, [])).toBe(page);
});
