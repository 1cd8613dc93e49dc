import { type RefObject, useCallback } from "react";

import type { Coordinates, MapHandle } from "./camera";
import { frameOfClosest, type MapCover, type MarkerInReach, uncoveredPart } from "./region";

/** How many points of the map are covered at its bottom, if there is no `getCover`. */
const COVERED = 150;
const GAP = 10;

interface Options {
  mapCoordinates: Coordinates;
  markers: readonly MarkerInReach[];
  mapRef: RefObject<MapHandle | null>;
  /** Tells what is covered, such as by the list of stores. Markers there don't count as visible. */
  getCover?: () => MapCover;
}

/** Zooms out to the closest markers if none of them can be seen. */
export function useAdjustZoomToClosestMarkers({
  mapCoordinates,
  markers,
  mapRef,
  getCover,
}: Options) {
  return useCallback(
    async ({ shouldCancel }: { shouldCancel: () => boolean }) => {
      const bounds = await mapRef.current?.getBounds();
      const cover = getCover?.();
      const seen = bounds && cover ? uncoveredPart(bounds, cover) : bounds;
      const frame = frameOfClosest(mapCoordinates, markers, seen);
      if (!frame || shouldCancel()) return;
      const { top, bottom } = cover ?? { top: 0, bottom: COVERED };
      const edgePadding = { top: top + GAP, right: GAP, bottom: bottom + GAP, left: GAP };
      mapRef.current?.fitToCoordinates?.(frame, { edgePadding, animated: true });
    },
    [mapCoordinates, markers, mapRef, getCover],
  );
}
