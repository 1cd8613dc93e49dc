import { useCallback, useEffect, useRef } from "react";

import { useAskScreenFocus } from "./useScreenFocus";

/**
 * Returns a function that tells whether the screen is still open and in front. Call it when a reply
 * has arrived. Leaving the screen doesn't render it again.
 */
export function useIsHere() {
  const isFocused = useAskScreenFocus();
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return useCallback(() => isMounted.current && isFocused(), [isFocused]);
}
