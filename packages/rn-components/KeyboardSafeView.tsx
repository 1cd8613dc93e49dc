import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { KeyboardAvoidingView } from "react-native";

/** Fills its parent down to the top edge of the keyboard. */
export function KeyboardSafeView({ children }: { children?: ReactNode }) {
  return (
    <KeyboardAvoidingView behavior="padding" style={tw`flex-1`}>
      {children}
    </KeyboardAvoidingView>
  );
}
