import type { View } from "react-native";

import { type ScrollRef, scrollToView } from "@/features/store";

/** Scrolls to the part of the form that is missing for the payment. */
export function showField(view: View | null, scroll?: ScrollRef) {
  if (view && scroll) scrollToView(scroll, { view: { current: view }, fallback: 0, covered: 0 });
}
