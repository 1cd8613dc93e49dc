import { useCallback, useEffect, useRef, useState } from "react";

import { type MapRegion, MIN_SEARCHABLE_ZOOM_LEVEL } from "./camera";
import { isViewingTheSameRegion } from "./region";

const PAUSE = 150;

/**
 * Tells whether somebody has moved the map away from where the app had put it. The region is kept
 * in refs, because a state would render the map again at each step of a drag.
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
      // If the app has moved the camera, compare the next drags with this place.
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
