import { useCallback, useEffect, useRef } from "react";

import { useIsScreenFocused } from "./useScreenFocus";

/**
 * For what a late reply leads to. It must not pull anybody off the page that they have gone on to:
 * the returned function does nothing once the screen has been left.
 */
export function useWhileFocused(act: () => void) {
  const isFocused = useIsScreenFocused();
  const isHere = useRef(false);
  useEffect(() => {
    isHere.current = isFocused;
    return () => {
      isHere.current = false;
    };
  }, [isFocused]);
  return useCallback(() => {
    if (isHere.current) act();
  }, [act]);
}
