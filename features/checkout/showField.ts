import type { View } from "react-native";

import { type ScrollRef, scrollToView } from "@/features/store";

/** Brings a part of the form into view that holds up the payment. */
export function showField(view: View | null, scroll?: ScrollRef) {
  if (view && scroll) scrollToView(scroll, { view: { current: view }, fallback: 0, covered: 0 });
}
