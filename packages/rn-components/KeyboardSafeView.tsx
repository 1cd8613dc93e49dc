import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { KeyboardAvoidingView } from "react-native";

import { useKeyboard } from "./useKeyboard";

/**
 * Fills its parent down to the top edge of the keyboard. Android tells that edge too high while the
 * keyboard is hidden, by the height of the system's bars.
 */
export function KeyboardSafeView({ children }: { children?: ReactNode }) {
  return (
    <KeyboardAvoidingView behavior="padding" enabled={useKeyboard() > 0} style={tw`flex-1`}>
      {children}
    </KeyboardAvoidingView>
  );
}
