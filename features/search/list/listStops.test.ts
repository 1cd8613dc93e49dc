import { findStop, getStopOffsets } from "./listStops";

const offsets = { up: 0, half: 200, down: 600 };

test.each([
  ["stays near the stop it is at", 230, 0, "half"],
  ["falls to the nearer one", 450, 0, "down"],
  ["rises to the nearer one", 90, 0, "up"],
  ["flies down", 210, 900, "down"],
  ["flies down from the top to the half", 20, 900, "half"],
  ["flies up", 560, -900, "half"],
  ["flies up from the half", 190, -900, "up"],
])("a released list %s", (_, offset, velocity, stop) => {
  expect(findStop(offset, velocity, offsets)).toBe(stop);
});

test("in a low window the first card takes all the room", () => {
  expect(getStopOffsets(300, 344)).toEqual({ up: 0, half: 0, down: 248 });
  expect(getStopOffsets(640, 344)).toEqual({ up: 0, half: 244, down: 588 });
});
