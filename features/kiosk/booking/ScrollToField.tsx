import type { ReactNode } from "react";
import { ScrollView } from "react-native";

import { tw } from "@tarvik/theme/tw";

/** What an on-screen keyboard leaves of a form can be scrolled. */
export function ScrollToField({ children }: { children: ReactNode }) {
  return (
    <ScrollView
      automaticallyAdjustKeyboardInsets
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={tw`grow justify-center`}
    >
      {children}
    </ScrollView>
  );
}
