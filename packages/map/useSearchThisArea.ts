import { useCallback, useEffect, useRef, useState } from "react";

import { type MapRegion, MIN_SEARCHABLE_ZOOM_LEVEL } from "./camera";
import { isViewingTheSameRegion } from "./region";

const PAUSE = 150;

/**
 * Whether somebody has moved the map away from where the app has put it. The region itself stays
 * in here: nothing is drawn anew while a finger drags the map.
 */
export function useSearchThisArea(onDrag?: (region: MapRegion) => void) {
  const current = useRef<MapRegion>(undefined);
  const reference = useRef<MapRegion>(undefined);
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  const report = useRef(onDrag);
  const [isElsewhere, setIsElsewhere] = useState(false);

  useEffect(() => {
    report.current = onDrag;
  });
  useEffect(() => () => clearTimeout(pause.current), []);

  const settle = useCallback(() => {
    reference.current = current.current;
    setIsElsewhere(false);
  }, []);

  const follow = useCallback(
    (region: MapRegion & { zoom: number }, isGesture: boolean) => {
      current.current = region;
      clearTimeout(pause.current);
      // The app has moved the camera: from here the next drag counts.
      if (!isGesture || !reference.current) return settle();
      pause.current = setTimeout(() => {
        const isSame = reference.current && isViewingTheSameRegion(region, reference.current);
        setIsElsewhere(!isSame && region.zoom >= MIN_SEARCHABLE_ZOOM_LEVEL);
        report.current?.(region);
      }, PAUSE);
    },
    [settle],
  );

  return { isElsewhere, follow, settle };
}
