export { theme } from "./theme";
export { createTW, tw } from "./tw";
export { loadFonts } from "./loadFonts";
export { DeviceContext } from "./DeviceContext";
export { prefixMatchSmallOrNative } from "./prefixMatchSmallOrNative";
export { useBottomNavigation } from "./useBottomNavigation";
export { getWindowDimensions } from "./getWindowDimensions";
export { isSafari, isSafariIPhone } from "./browser";
export {
  styleFromInputState,
  styleFromPressableState,
  type InteractionState,
  type InteractionStyleProp,
  type InteractionStyles,
} from "./interactionStyles";
export { useAppColorScheme, useDeviceContext } from "twrnc";
