interface Rect {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

const isWithin = (value: number, one: number, other: number) =>
  value >= Math.min(one, other) && value <= Math.max(one, other);

/** Points on the edges are inside. The rectangle may be given by any two opposite corners. */
export function pointInRect({ x1, y1, x2, y2 }: Rect, { x, y }: { x: number; y: number }) {
  return isWithin(x, x1, x2) && isWithin(y, y1, y2);
}
