import { howToLeave, leave, type Moment } from "./howToLeave";

const calm: Moment = { isBooking: false, readerStep: "idle", isDelayed: false };

test.each<[string, Partial<Moment>, ReturnType<typeof howToLeave>]>([
  ["before the booking", {}, "atOnce"],
  ["while it is placed, or for cash", { isBooking: true }, "atOnce"],
  [
    "while the reader is being asked",
    { isBooking: true, readerStep: "preparing" },
    "whenReaderHasStopped",
  ],
  ["while the reader waits", { isBooking: true, readerStep: "waiting" }, "whenReaderHasStopped"],
  ["with a card read", { isBooking: true, readerStep: "charging" }, "notYet"],
  ["paid, before the answer", { isBooking: true, readerStep: "charged" }, "notYet"],
  [
    "paid, the answer being late",
    { isBooking: true, readerStep: "charged", isDelayed: true },
    "atOnce",
  ],
  ["confirmed", { readerStep: "charged" }, "atOnce"],
])("leaving %s", (_, moment, expected) => {
  expect(howToLeave({ ...calm, ...moment })).toBe(expected);
});

test("the next guest may come when the reader has stopped, not before", async () => {
  let stop = () => {};
  const running = new Promise<void>((_, reject) => (stop = () => reject(new Error("stopped"))));
  const leaveBooking = jest.fn();
  let isFree = false;
  const moment: Moment = { ...calm, isBooking: true, readerStep: "waiting" };
  const leaving = Promise.resolve(leave({ moment, leaveBooking, running })).then(
    (hasLeft) => (isFree = hasLeft),
  );
  await new Promise(process.nextTick);
  expect(leaveBooking).toHaveBeenCalled();
  expect(isFree).toBe(false);
  stop();
  await leaving;
  expect(isFree).toBe(true);
});
