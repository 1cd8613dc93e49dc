import { type EdgePadding, standardizeEdgePadding } from "./camera";

/** Whether anything is left between the edges of a map with this size, in points. */
export const hasRoom = (
  { top, right, bottom, left }: EdgePadding,
  { width, height }: { width: number; height: number },
) => left + right < width && top + bottom < height;

/**
 * What to ask of the phone's map, which adds this to the padding that it has anyway. If nearly all of
 * the map is covered, it would stay where it is, so ignore that then.
 */
export function getAddedPadding(
  wanted: Partial<EdgePadding> | undefined,
  own: Partial<EdgePadding> | undefined,
  size: Parameters<typeof hasRoom>[1],
): EdgePadding {
  const [whole, part] = [standardizeEdgePadding(wanted), standardizeEdgePadding(own)];
  if (!hasRoom(whole, size)) return standardizeEdgePadding();
  return {
    top: Math.max(0, whole.top - part.top),
    right: Math.max(0, whole.right - part.right),
    bottom: Math.max(0, whole.bottom - part.bottom),
    left: Math.max(0, whole.left - part.left),
  };
}
