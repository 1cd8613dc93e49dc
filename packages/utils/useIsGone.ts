import { useCallback, useEffect, useRef } from "react";

/**
 * Returns a function that tells whether the component has gone from the page. Call it when a reply
 * has arrived.
 */
export function useIsGone() {
  const isGone = useRef(false);
  useEffect(() => {
    // React may mount a component twice.
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);
  return useCallback(() => isGone.current, []);
}
