import { getHelpReasons, type HelpSeeker } from "./useHelpItems";

const checkedInAt = "2026-05-01T14:05:00Z";
const last = ["Can't update my bags", "Need customer support"];
const withBagsThere = [
  "Can't get bags",
  "Have a safety issue",
  "Got overcharged",
  "Need more time",
];

test.each<[string, HelpSeeker, string[]]>([
  [
    "before the drop-off",
    { checkInMethod: "AUTO" },
    ["Store is closed", "Can't find store", "Store refused bags", "Feel unsafe storing bags"],
  ],
  ["with the bags at the store", { checkInMethod: "MANUAL", checkedInAt }, withBagsThere],
  [
    "checked in by the clock, perhaps before anybody came",
    { checkInMethod: "MANUAL", checkedInAt, checkInSource: "AUTO" },
    ["Store is closed", "Can't find store", ...withBagsThere],
  ],
  [
    "at a store that scans nothing",
    { checkInMethod: "AUTO", checkedInAt },
    ["Can't find store", ...withBagsThere],
  ],
])("what can go wrong %s", (_, reservation, expected) => {
  expect(getHelpReasons(reservation)).toEqual([...expected, ...last]);
});

test("what can go wrong with bags behind a door that was cancelled", () => {
  const lockers = [{ externalReservationId: "door-1", status: "CANCELLED" as const }];
  expect(getHelpReasons({ lockers }, ["door-1"])).toEqual([...withBagsThere, ...last]);
});
