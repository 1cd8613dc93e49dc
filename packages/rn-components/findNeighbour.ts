interface Box {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** Rounded positions may overlap by that much, in points. */
const OVERLAP = 2;

const gapBetween = (a: [number, number], b: [number, number]) =>
  Math.max(0, a[0] - b[1], b[0] - a[1]);

/** The index of the box that lies next in an arrow key's direction; -1 where none does. */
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
    // In line before beside; of two in line, the one whose edge is closer.
    const edge = Math.abs(across(box)[0] - across(from)[0]) / 100;
    const cost = distance + 3 * gapBetween(across(from), across(box)) + edge;
    if (cost < nearest.cost) nearest = { index, cost };
  });
  return nearest.index;
}
