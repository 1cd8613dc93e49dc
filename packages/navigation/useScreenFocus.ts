import type { DependencyList, EffectCallback } from "react";
import { useCallback, useSyncExternalStore } from "react";
import { useIsFocused, useNavigation } from "expo-router";
import { useFocusEffect } from "expo-router/react-navigation";

/** The router's own draws its screen once more as soon as that stands; this one doesn't. */
export function useScreenFocusEffect(effect: EffectCallback, dependencies: DependencyList) {
  // The caller lists what its effect reads, as with useEffect.
  // eslint-disable-next-line react-hooks/exhaustive-deps, react-hooks/use-memo
  useFocusEffect(useCallback(effect, dependencies));
}

export const useIsScreenFocused = () => useIsFocused();

/**
 * The same for what a screen asks for while it shows. Being left doesn't draw it anew, which would
 * only hold up the next screen; coming back does, if it was drawn meanwhile.
 */
export function useIsShownToAsk() {
  const navigation = useNavigation();
  return useSyncExternalStore(
    useCallback((tell) => navigation.addListener("focus", tell), [navigation]),
    navigation.isFocused,
    navigation.isFocused,
  );
}

/** For what happens later: the answer changes without drawing the screen anew. */
export function useAskScreenFocus() {
  const navigation = useNavigation();
  return useCallback(() => navigation.isFocused(), [navigation]);
}
