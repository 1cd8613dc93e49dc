import { useEffect, useEffectEvent } from "react";
import { BackHandler } from "react-native";

/**
 * Calls `handler` when the hardware back button is pressed. If it returns true, the press has no
 * other effect.
 */
export function useBackHandler(handler: () => boolean) {
  const onBack = useEffectEvent(handler);
  useEffect(() => {
    const subscription = BackHandler.addEventListener("hardwareBackPress", () => onBack());
    return () => subscription.remove();
  }, []);
}
