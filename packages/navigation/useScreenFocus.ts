import type { DependencyList, EffectCallback } from "react";
import { useCallback, useSyncExternalStore } from "react";
import { useIsFocused, useNavigation } from "expo-router";
import { useFocusEffect } from "expo-router/react-navigation";

/** Use this instead of the router's own hook, which renders the screen once more. */
export function useScreenFocusEffect(effect: EffectCallback, dependencies: DependencyList) {
  // The caller lists what its effect reads, as with useEffect.
  // eslint-disable-next-line react-hooks/exhaustive-deps, react-hooks/use-memo
  useFocusEffect(useCallback(effect, dependencies));
}

export const useIsScreenFocused = () => useIsFocused();

/**
 * Whether the screen is in front. Use this to enable queries: unlike `useIsScreenFocused`, it
 * doesn't render the screen again when it is left, which would delay the next one.
 */
export function useIsShownToAsk() {
  const navigation = useNavigation();
  return useSyncExternalStore(
    useCallback((tell) => navigation.addListener("focus", tell), [navigation]),
    navigation.isFocused,
    navigation.isFocused,
  );
}

/**
 * Returns a function that tells whether the screen is in front. A change doesn't render the screen
 * again.
 */
export function useAskScreenFocus() {
  const navigation = useNavigation();
  return useCallback(() => navigation.isFocused(), [navigation]);
}
