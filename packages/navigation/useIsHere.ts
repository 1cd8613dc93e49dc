import { useCallback, useEffect, useRef } from "react";

import { useIsScreenFocused } from "./useScreenFocus";

/** Tells what has waited for an answer whether its screen still shows. */
export function useIsHere() {
  const isFocused = useIsScreenFocused();
  const isHere = useRef(false);
  useEffect(() => {
    isHere.current = isFocused;
    return () => {
      isHere.current = false;
    };
  }, [isFocused]);
  return useCallback(() => isHere.current, []);
}
