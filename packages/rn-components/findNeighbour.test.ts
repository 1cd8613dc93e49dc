import { findNeighbour } from "./findNeighbour";

const box = (left: number, top: number, width = 40, height = 40) => ({
  left,
  top,
  right: left + width,
  bottom: top + height,
});

/** Two weeks of a calendar. The third day is missing, because it can't be selected. */
const days = [0, 40, 120, 160].flatMap((left) => [box(left, 0), box(left, 44)]);
/** A card with a button below its text, and the next card. */
const cards = [box(20, 0, 350, 200), box(200, 204, 150), box(20, 260, 350, 100)];

test.each([
  ["a day down", box(40, 0), days, "ArrowDown", box(40, 44)],
  ["past a day that can't be selected", box(40, 0), days, "ArrowRight", box(120, 0)],
  ["back up", box(160, 44), days, "ArrowUp", box(160, 0)],
  ["nowhere from the last day", box(160, 44), days, "ArrowRight", undefined],
  ["from a card to its button", cards[0]!, cards, "ArrowDown", cards[1]],
  ["from that button to the next card", cards[1]!, cards, "ArrowDown", cards[2]],
])("%s", (_, from, boxes, key, expected) => {
  expect(boxes[findNeighbour(from, boxes, key)]).toEqual(expected);
});
