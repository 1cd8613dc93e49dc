import { useCallback } from "react";

import { useIsHere } from "./useIsHere";

/**
 * Returns a function that acts only while the screen is in front. Use it after a reply: one that
 * comes late must not take people away from the page that they have gone on to.
 */
export function useWhileFocused(act: () => void) {
  const isHere = useIsHere();
  return useCallback(() => {
    if (isHere()) act();
  }, [act, isHere]);
}
