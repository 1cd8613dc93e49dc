import type { ProductType } from "@/api/enums";

import {
  formatTimeAsMMSS,
  getLargerSize,
  howToFit,
  isLastDoor,
  type Locker,
  toTypedCode,
} from "./lockerRules";

const size = (name: string) => `LOCKER_${name}` as ProductType;
const free = (...names: string[]) => names.map((name) => ({ size: size(name), availability: 1 }));

test.each([
  ["the largest of several", "MEDIUM", free("EXTRALARGE", "LARGE", "MEDIUM"), "EXTRALARGE"],
  ["one's own size has sold out", "MEDIUM", free("EXTRALARGE", "SMALL"), "EXTRALARGE"],
  ["only smaller ones", "LARGE", free("LARGE", "SMALL"), undefined],
])("offers a larger door: %s", (_, own, sizes, offer) => {
  expect(getLargerSize(sizes, size(own))?.size).toBe(offer && size(offer));
});

const door = (externalReservationId: string, status: Locker["status"] = "NEW"): Locker => ({
  externalReservationId,
  status,
});

test.each([
  ["a single door", [door("a")], true, "largerDoor"],
  ["nothing larger", [door("a")], false, "otherStore"],
  ["two empty doors", [door("a"), door("b")], true, "otherStore"],
  ["another door that was used before", [door("a"), door("b", "CHECKED_OUT")], true, "support"],
  ["bags behind the other door", [door("a"), door("b", "CHECKED_IN")], true, "support"],
])("bags that don't fit, with %s", (_, lockers, hasOffer, remedy) => {
  expect(howToFit({ lockers }, lockers[0]!, hasOffer)).toBe(remedy);
});

test.each([
  ["no other door", [], "both"],
  ["bags behind another one", [door("b", "CHECKED_IN")], "drop-off"],
  ["another one to be used yet", [door("b", "NEW")], "neither"],
  ["the others given up or emptied", [door("b", "CANCELLED"), door("c", "CHECKED_OUT")], "both"],
])("a door is the last one, with %s: %s", (_, others, last) => {
  const own = door("a");
  const isLast = (isPickup: boolean) => isLastDoor({ lockers: [own, ...others] }, own, isPickup);
  expect([isLast(false), isLast(true)]).toEqual([last !== "neither", last === "both"]);
});

test("writes codes and times as the locker does", () => {
  expect(toTypedCode("TRVDPO123", false)).toBe("123");
  expect(toTypedCode("TRVDPO123", true)).toBe("TRVDPO123");
  expect([0, 59, 60, 6000].map(formatTimeAsMMSS)).toEqual(["00:00", "00:59", "01:00", "100:00"]);
});
