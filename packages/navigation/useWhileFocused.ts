import { useCallback } from "react";

import { useIsHere } from "./useIsHere";

/**
 * For what a late reply leads to. It must not pull anybody off the page that they have gone on to:
 * the returned function does nothing once the screen has been left.
 */
export function useWhileFocused(act: () => void) {
  const isHere = useIsHere();
  return useCallback(() => {
    if (isHere()) act();
  }, [act, isHere]);
}
