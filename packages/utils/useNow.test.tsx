import { act, renderHook } from "@testing-library/react-native";
import { AppState } from "react-native";

import { FIVE_MINUTES_MS, useNow } from "./useNow";

test("changes every minute and when the app comes back, with one timer for all", () => {
  jest.useFakeTimers({ now: Date.parse("2027-03-01T23:59:40Z") });
  const listen = jest.spyOn(AppState, "addEventListener");
  const minutes = renderHook(() => useNow());
  const steps = renderHook(() => useNow(FIVE_MINUTES_MS));
  const read = () =>
    [minutes, steps].map(({ result }) => new Date(result.current).toISOString().slice(11, 16));
  expect(read()).toEqual(["23:59", "23:55"]);

  act(() => jest.advanceTimersByTime(20_000));
  expect(read()).toEqual(["00:00", "00:00"]);
  expect(jest.getTimerCount()).toBe(1);

  // In the background, the time stands still: otherwise its readers would send requests for nobody.
  const { currentState } = AppState;
  AppState.currentState = "background";
  act(() => jest.advanceTimersByTime(300_000));
  expect(read()).toEqual(["00:00", "00:00"]);
  AppState.currentState = currentState;

  // The device slept: its timers stood still.
  jest.setSystemTime(Date.parse("2027-03-02T08:12:00Z"));
  act(() => listen.mock.calls.forEach(([, tell]) => tell("active")));
  expect(read()).toEqual(["08:12", "08:10"]);

  minutes.unmount();
  steps.unmount();
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});
