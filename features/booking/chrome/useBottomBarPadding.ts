import { useSafeAreaInsets } from "react-native-safe-area-context";

import { theme } from "@tarvik/theme/theme";

/** Keeps what sticks to a screen's foot clear of the system's own bar. */
export function useBottomBarPadding() {
  const { bottom } = useSafeAreaInsets();
  return { paddingBottom: Math.max(bottom, theme.spacing(4)) };
}
