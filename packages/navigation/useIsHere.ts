import { useCallback, useEffect, useRef } from "react";

import { useAskScreenFocus } from "./useScreenFocus";

/** Tells what happens later whether its screen still shows, without drawing that screen again. */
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
