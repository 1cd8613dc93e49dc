import { Dimensions, StatusBar } from "react-native";

/** The window's size, with the status bar as part of its height. */
export function getWindowDimensions() {
  const window = Dimensions.get("window");
  return { ...window, height: window.height + (StatusBar.currentHeight ?? 0) };
}
