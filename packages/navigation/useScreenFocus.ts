import type { DependencyList, EffectCallback } from "react";
import { useCallback } from "react";
import { useIsFocused, useNavigation } from "expo-router";
import { useFocusEffect } from "expo-router/react-navigation";

/** The router's own draws its screen once more as soon as that stands; this one doesn't. */
export function useScreenFocusEffect(effect: EffectCallback, dependencies: DependencyList) {
  // The caller lists what its effect reads, as with useEffect.
  // eslint-disable-next-line react-hooks/exhaustive-deps, react-hooks/use-memo
  useFocusEffect(useCallback(effect, dependencies));
}

export const useIsScreenFocused = () => useIsFocused();

/** For what happens later: the answer changes without drawing the screen anew. */
export function useAskScreenFocus() {
  const navigation = useNavigation();
  return useCallback(() => navigation.isFocused(), [navigation]);
}
