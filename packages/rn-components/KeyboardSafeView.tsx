import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { KeyboardAvoidingView } from "react-native";

import { useKeyboard } from "./useKeyboard";

/**
 * Fills its parent down to the top of the keyboard. This is off while the keyboard is hidden,
 * because Android then reports its position too high, by the height of the system's bars.
 */
export function KeyboardSafeView({ children }: { children?: ReactNode }) {
  return (
    <KeyboardAvoidingView behavior="padding" enabled={useKeyboard() > 0} style={tw`flex-1`}>
      {children}
    </KeyboardAvoidingView>
  );
}
