import { useCallback } from "react";

import { useMainNavigation } from "./useMainNavigation";

/** Goes back one screen; on the first screen of a stack it runs `fallback`. */
export function useGoBack({ fallback }: { fallback: () => void }) {
  const navigation = useMainNavigation();
  return useCallback(() => {
    if (navigation.canGoBack()) navigation.goBack();
    else fallback();
  }, [navigation, fallback]);
}
