import { type RefObject, useCallback } from "react";

import type { Coordinates, MapHandle } from "./camera";
import { frameOfClosest, type MarkerInReach } from "./region";

/** In points, where nobody tells what covers the map. */
const COVERED = 150;

interface Options {
  mapCoordinates: Coordinates;
  markers: readonly MarkerInReach[];
  mapRef: RefObject<MapHandle | null>;
  /** How much of the map's lower part is covered, in points. */
  coverRef?: RefObject<number>;
}

/** Brings the closest markers into view when none of them is. */
export function useAdjustZoomToClosestMarkers({
  mapCoordinates,
  markers,
  mapRef,
  coverRef,
}: Options) {
  return useCallback(
    async ({ shouldCancel }: { shouldCancel: () => boolean }) => {
      const bounds = await mapRef.current?.getBounds();
      const frame = frameOfClosest(mapCoordinates, markers, bounds);
      if (!frame || shouldCancel()) return;
      const bottom = (coverRef?.current || COVERED) + 10;
      const edgePadding = { top: 10, right: 10, bottom, left: 10 };
      mapRef.current?.fitToCoordinates?.(frame, { edgePadding, animated: true });
    },
    [mapCoordinates, markers, mapRef, coverRef],
  );
}
