import { createCountdown } from "./countdown";

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function setUp() {
  const events: string[] = [];
  const countdown = createCountdown();
  countdown.start({
    onWarning: (endsAt) =>
      events.push(endsAt === undefined ? "calm" : `${(endsAt - Date.now()) / 1000} s left`),
    onEnd: () => events.push("end"),
  });
  const pass = (seconds: number) => jest.advanceTimersByTime(seconds * 1000);
  return { countdown, events, pass };
}

test("the guest is warned 30 seconds before, and stays with any sign", () => {
  const { countdown, events, pass } = setUp();
  countdown.noticeSign();
  pass(89);
  countdown.noticeSign();
  pass(89);
  expect(events).toEqual([]);
  pass(1);
  expect(events).toEqual(["30 s left"]);
  pass(29);
  countdown.noticeSign();
  pass(89);
  expect(events).toEqual(["30 s left", "calm"]);
  pass(31);
  expect(events).toEqual(["30 s left", "calm", "30 s left", "calm", "end"]);
});

test("nothing runs out while nobody comes, nor while nobody may leave", () => {
  const { countdown, events, pass } = setUp();
  pass(3600);
  countdown.noticeSign();
  pass(100);
  countdown.stop();
  countdown.noticeSign();
  pass(3600);
  expect(events).toEqual(["30 s left", "calm"]);
});
