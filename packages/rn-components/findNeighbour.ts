interface Box {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** In points. Neighbours may overlap by this much, because positions are rounded. */
const OVERLAP = 2;

const gapBetween = (a: [number, number], b: [number, number]) =>
  Math.max(0, a[0] - b[1], b[0] - a[1]);

/** Returns the index of the next box in the direction of an arrow key, or -1 if there is none. */
export function findNeighbour(from: Box, boxes: readonly Box[], key: string) {
  const isUpright = key === "ArrowUp" || key === "ArrowDown";
  const isForwards = key === "ArrowDown" || key === "ArrowRight";
  const along = (box: Box): [number, number] =>
    isUpright ? [box.top, box.bottom] : [box.left, box.right];
  const across = (box: Box): [number, number] =>
    isUpright ? [box.left, box.right] : [box.top, box.bottom];

  const [start, end] = along(from);
  let nearest = { index: -1, cost: Infinity };
  boxes.forEach((box, index) => {
    const [first, last] = along(box);
    const distance = isForwards ? first - end : start - last;
    if (distance < -OVERLAP) return;
    // Boxes in line with this one are preferred. Of two in line, the one whose edge is closer to
    // this one's edge wins.
    const edge = Math.abs(across(box)[0] - across(from)[0]) / 100;
    const cost = distance + 3 * gapBetween(across(from), across(box)) + edge;
    if (cost < nearest.cost) nearest = { index, cost };
  });
  return nearest.index;
}
