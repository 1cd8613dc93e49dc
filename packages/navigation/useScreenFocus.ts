import type { DependencyList, EffectCallback } from "react";
import { useCallback } from "react";
import { useFocusEffect, useIsFocused } from "expo-router";

export function useScreenFocusEffect(effect: EffectCallback, dependencies: DependencyList) {
  // The caller lists what its effect reads, as with useEffect.
  // eslint-disable-next-line react-hooks/exhaustive-deps, react-hooks/use-memo
  useFocusEffect(useCallback(effect, dependencies));
}

export const useIsScreenFocused = () => useIsFocused();
