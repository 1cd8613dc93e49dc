import { useEffect, useRef, type DependencyList, type EffectCallback } from "react";

/** An effect that leaves out the first render. */
export function useUpdateEffect(effect: EffectCallback, dependencies: DependencyList = []) {
  const isFirstRun = useRef(true);
  useEffect(() => {
    if (isFirstRun.current) {
      isFirstRun.current = false;
      return undefined;
    }
    return effect();
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, dependencies);
}
