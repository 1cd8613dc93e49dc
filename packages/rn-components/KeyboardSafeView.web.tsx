import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View } from "react-native";

import { useKeyboard } from "./useKeyboard";

/** Fills its parent down to the top edge of the keyboard. */
export function KeyboardSafeView({ children }: { children?: ReactNode }) {
  return <View style={[tw`flex-1`, { paddingBottom: useKeyboard() }]}>{children}</View>;
}
