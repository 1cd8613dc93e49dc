import { useEffect, useEffectEvent } from "react";
import { BackHandler } from "react-native";

/** The hardware back button asks `handler` first; true means that nothing else is to happen. */
export function useBackHandler(handler: () => boolean) {
  const onBack = useEffectEvent(handler);
  useEffect(() => {
    const subscription = BackHandler.addEventListener("hardwareBackPress", () => onBack());
    return () => subscription.remove();
  }, []);
}
