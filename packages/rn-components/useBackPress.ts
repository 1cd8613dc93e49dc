import { createContext, useContext, useEffect, useEffectEvent } from "react";
import { BackHandler } from "react-native";
import { NavigationContext } from "expo-router/react-navigation";

/**
 * Set inside an overlay, whose own window gets the presses of the phone's Back. Returns a function
 * that ends the listening.
 */
export const WindowBack = createContext<((goBack: () => void) => () => void) | undefined>(
  undefined,
);

/**
 * Makes the phone's Back do what a back button on the screen does. Every such button calls this, so
 * that no page or sheet can treat the two differently. Without `goBack`, nothing changes.
 */
export function useBackPress(goBack: (() => void) | undefined) {
  const listenInWindow = useContext(WindowBack);
  const isInFront = useContext(NavigationContext)?.isFocused;
  const press = useEffectEvent(() => goBack?.());
  const pressInFront = useEffectEvent(() => {
    // The pages below this one still have their buttons.
    if (isInFront?.() === false) return false;
    press();
    return true;
  });
  const isShown = Boolean(goBack);
  useEffect(() => {
    if (!isShown) return;
    if (listenInWindow) return listenInWindow(() => press());
    // In browsers, Back follows their own history.
    if (process.env.EXPO_OS === "web") return;
    const subscription = BackHandler.addEventListener("hardwareBackPress", () => pressInFront());
    return () => subscription.remove();
  }, [isShown, listenInWindow]);
}
