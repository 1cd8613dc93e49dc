import { useCallback, useRef } from "react";

import { useScreenFocusEffect } from "./useScreenFocus";

/**
 * For what a late reply leads to. It must not pull anybody off the page that they have gone on to:
 * the returned function does nothing once the screen has been left.
 */
export function useWhileFocused(act: () => void) {
  const isFocused = useRef(false);
  useScreenFocusEffect(() => {
    isFocused.current = true;
    return () => {
      isFocused.current = false;
    };
  }, []);
  return useCallback(() => {
    if (isFocused.current) act();
  }, [act]);
}
