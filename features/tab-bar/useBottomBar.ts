import { useSafeAreaInsets } from "react-native-safe-area-context";

import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";

const BAR_HEIGHT = 60;

/** Whether screens have the tab bar, and how high it is. */
export function useBottomBar() {
  const { bottom } = useSafeAreaInsets();
  return { isEnabled: prefixMatchSmallOrNative(), height: BAR_HEIGHT + (bottom || 8) };
}
