import { useIsGone } from "@tarvik/utils/useIsGone";
import { useCallback } from "react";

import { useAskScreenFocus } from "./useScreenFocus";

/**
 * Returns a function that tells whether the screen is still open and in front. Call it when a reply
 * has arrived. Leaving the screen doesn't render it again.
 */
export function useIsHere() {
  const isFocused = useAskScreenFocus();
  const isGone = useIsGone();
  return useCallback(() => !isGone() && isFocused(), [isGone, isFocused]);
}
