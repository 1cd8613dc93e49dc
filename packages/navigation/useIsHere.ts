import { useCallback, useRef } from "react";

import { useScreenFocusEffect } from "./useScreenFocus";

/** Tells what happens later whether its screen still shows, without drawing that screen again. */
export function useIsHere() {
  const isHere = useRef(false);
  useScreenFocusEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);
  return useCallback(() => isHere.current, []);
}
