import { IgnorableError } from "./IgnorableError";
import { withTimeout } from "./withTimeout";

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const later = (ms: number, settle: () => string) =>
  new Promise<string>((resolve, reject) => {
    setTimeout(() => {
      try {
        resolve(settle());
      } catch (error) {
        reject(error);
      }
    }, ms);
  });
const fail = () => {
  throw new Error("broken");
};

test.each([
  ["work in time", 50, () => "done", "done", 0],
  ["work that fails in time", 50, fail, new Error("broken"), 0],
  [
    "slow work",
    200,
    () => "done",
    new IgnorableError("[withTimeout - read] Timed out in 100ms."),
    1,
  ],
])("%s", async (_, ms, settle, expected, timeouts) => {
  const onTimeout = jest.fn();
  const read = withTimeout({
    asyncFn: later,
    ms: 100,
    label: "read",
    onTimeout,
    timeoutError: IgnorableError,
  });
  const result = read(ms, settle).catch((error: unknown) => error);
  await jest.advanceTimersByTimeAsync(1000);
  expect(await result).toEqual(expected);
  expect(onTimeout).toHaveBeenCalledTimes(timeouts);
});
