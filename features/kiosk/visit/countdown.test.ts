import { createCountdown } from "./countdown";

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function setUp() {
  const events: string[] = [];
  const countdown = createCountdown();
  countdown.start({
    onWarning: (endsAt) =>
      events.push(endsAt === undefined ? "calm" : `${(endsAt - performance.now()) / 1000} s left`),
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

test("the countdown starts with the first sign, and can be stopped", () => {
  const { countdown, events, pass } = setUp();
  pass(3600);
  countdown.noticeSign();
  pass(100);
  countdown.stop();
  countdown.noticeSign();
  pass(3600);
  expect(events).toEqual(["30 s left", "calm"]);
});

test("the countdown goes on if the tablet's clock is set back", () => {
  const { countdown, events, pass } = setUp();
  countdown.noticeSign();
  pass(60);
  jest.setSystemTime(Date.now() - 3_600_000);
  pass(60);
  expect(events).toEqual(["30 s left", "calm", "end"]);
});
