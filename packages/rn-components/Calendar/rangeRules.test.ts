import { DateTime } from "@tarvik/utils/dateTime";

import { selectedStateOf, tapDay, type CalendarRangePhase } from "./rangeRules";

const on = (day: number) => DateTime.local(2030, 5, day);
const from = (start: number, end: number, phase?: CalendarRangePhase) => ({
  start: on(start).set({ hour: 10 }),
  end: on(end).set({ hour: 18 }),
  phase,
});

describe("range of days", () => {
  it.each([
    ["the first tap starts a new range", from(10, 15), 12, [12, 12]],
    ["a tap after the range moves its end", from(10, 10, "tempStartDate"), 13, [10, 13]],
    ["a tap before the range moves its start", from(10, 15, "tempStartDate"), 8, [8, 15]],
    [
      "a tap inside after the start was set moves the end",
      from(10, 15, "tempStartDate"),
      12,
      [10, 12],
    ],
    [
      "a tap inside after the end was set moves the start",
      from(10, 15, "tempEndDate"),
      12,
      [12, 15],
    ],
    ["a tap on the first day selects only that day", from(10, 15, "tempEndDate"), 10, [10, 10]],
    ["a tap on the last day selects only that day", from(10, 15, "tempEndDate"), 15, [15, 15]],
    ["a tap on the only day changes nothing", from(10, 10, "tempStartDate"), 10, [10, 10]],
  ])("%s", (_, selection, tap, expected) => {
    const { start, end } = tapDay(selection, on(tap), "range");
    expect([start.day, end.day]).toEqual(expected);
  });

  it("marks the days between", () => {
    const states = [9, 10, 11, 12, 13].map((day) =>
      selectedStateOf(from(10, 12), on(day), "range"),
    );
    expect(states).toEqual(["unselected", "first", "partial", "last", "unselected"]);
  });
});

it("keeps the end when a single day is chosen", () => {
  const { start, end } = tapDay(from(10, 15), on(20), "single");
  expect([start.day, end.day]).toEqual([20, 15]);
});
