import { pickTime, settleBounds, settleTime, settleTimes, timesWithin } from "./timeRules";

describe("offered times", () => {
  it.each([
    ["no limits", {}, 0, 23.5, 48],
    ["open 24 hours", { min: 0, max: 23.5 }, 0, 23.5, 48],
    ["open 24 hours, written as midnight to midnight", { min: 0, max: 0 }, 0, 23.5, 48],
    ["today in a store that never closes", { min: 14.5, max: 0 }, 14.5, 23.5, 19],
    ["regular hours", { min: 8, max: 20 }, 8, 20, 25],
    ["last half hour before closing", { min: 20, max: 20 }, 20, 20, 1],
    ["opens at 09:15", { min: 9.25, max: 17 }, 9.5, 17, 16],
    ["closes at 17:45", { min: 9, max: 17.75 }, 9, 17.5, 18],
    ["opens and closes within one half hour", { min: 9.25, max: 9.4 }, 9.5, 9.5, 1],
    ["23:40, nothing left today", { min: 24, max: 0 }, 23.5, 23.5, 1],
    ["a limit after the end of the day", { min: 10, max: 30 }, 10, 23.5, 28],
  ])("%s", (_, limits, first, last, count) => {
    const times = timesWithin(settleBounds(limits));
    expect(times[0]).toBe(first);
    expect(times.at(-1)).toBe(last);
    expect(times).toHaveLength(count);
  });

  it.each([
    [9 + 10 / 60, 9.5],
    [9.5, 9.5],
    [9.75, 10],
    [23.75, 23.5],
    [7, 8],
  ])("shows %d as %d", (wanted, shown) => {
    expect(settleTime(wanted, { min: 8, max: 23.5 })).toBe(shown);
  });
});

describe("drop-off and pick-up", () => {
  const open = { min: 8, max: 20 };
  const oneDay = { sameDay: true, start: open, end: open };
  const twoDays = { ...oneDay, sameDay: false };

  it.each([
    ["both times may be the same", { start: 12, end: 12 }, oneDay, 12, 12],
    ["a later drop-off moves the pick-up", { start: 15, end: 14 }, oneDay, 15, 15],
    [
      "a pick-up that was chosen last moves the drop-off",
      { start: 12, end: 11, editedLast: "end" as const },
      oneDay,
      11,
      11,
    ],
    [
      "on another day, the pick-up may be at an earlier time",
      { start: 18, end: 9 },
      twoDays,
      18,
      9,
    ],
    [
      "the drop-off keeps to its limits, even if the chosen pick-up is earlier",
      { start: 15, end: 9, editedLast: "end" as const },
      { ...oneDay, start: { min: 14.5, max: 20 } },
      14.5,
      14.5,
    ],
    [
      "if the pick-up would have to be before the drop-off, both are at the same time",
      { start: 9, end: 9 },
      { sameDay: true, start: { min: 18, max: 20 }, end: { min: 8, max: 12 } },
      18,
      18,
    ],
  ])("%s", (_, chosen, limits, start, end) => {
    expect(settleTimes(chosen, limits)).toMatchObject({ start, end });
  });

  it("offers no pick-up before the drop-off of the same day", () => {
    expect(settleTimes({ start: 12, end: 14 }, oneDay).endBounds).toEqual({ min: 12, max: 20 });
    expect(settleTimes({ start: 12, end: 14 }, twoDays).endBounds).toEqual({ min: 8, max: 20 });
  });

  it("returns to the chosen time as soon as another day allows it", () => {
    const chosen = pickTime({ start: 10, end: 19 }, "end", 19);
    const early = settleTimes(chosen, { ...twoDays, end: { min: 8, max: 13 } });
    expect(early).toMatchObject({ start: 10, end: 13 });
    expect(settleTimes(chosen, twoDays)).toMatchObject({ start: 10, end: 19 });
  });
});
