import type { ReactNode } from "react";
import { ScrollView } from "react-native";

import { tw } from "@tarvik/theme/tw";

/** Lets the guest scroll the form in the space that the on-screen keyboard leaves. */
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
