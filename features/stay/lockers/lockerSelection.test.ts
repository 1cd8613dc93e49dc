import { countFreeDoors, limitToFree, readLockers, toLockerParams } from "./lockerSelection";

test("counts the free doors that an answer names, and nothing else", () => {
  const free = countFreeDoors([
    { size: "M", count: 2 },
    { size: "M", count: 3 },
    { size: "XL", count: null },
    { size: "XXL", count: 9 },
    null,
  ]);
  expect(free).toEqual({ small: 0, medium: 3, large: 0, extraLarge: 0 });
  expect(countFreeDoors(undefined)).toEqual({ small: 0, medium: 0, large: 0, extraLarge: 0 });
});

test.each([
  ["what is free", { smallLockers: 2, largeLockers: 1 }, [2, 0, 1, 0]],
  ["no more than is free", { smallLockers: 500, mediumLockers: 1 }, [4, 0, 0, 0]],
  [
    "whole doors only",
    { smallLockers: -1, largeLockers: 1.5, extraLargeLockers: "x" },
    [0, 0, 0, 0],
  ],
])("a link chooses %s", (_, params, expected) => {
  const free = { small: 4, medium: 0, large: 5, extraLarge: 1 };
  const chosen = limitToFree(readLockers(params), free);
  expect(chosen.map(({ quantity }) => quantity)).toEqual(expected);
  // The link to the next screen must say the same.
  expect(readLockers(toLockerParams(chosen))).toEqual(chosen);
});
