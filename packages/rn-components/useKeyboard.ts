import { useEffect, useState } from "react";
import { Keyboard } from "react-native";

/** The height of the on-screen keyboard, 0 while it is hidden. */
export function useKeyboard() {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener("keyboardDidShow", ({ endCoordinates }) =>
        setHeight(endCoordinates.height),
      ),
      Keyboard.addListener("keyboardDidHide", () => setHeight(0)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return height;
}
