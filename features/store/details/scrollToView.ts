import type { RefObject } from "react";
import type { ScrollView, View } from "react-native";

import { theme } from "@tarvik/theme/theme";

export type ScrollRef = RefObject<ScrollView | null>;

interface Target {
  view: RefObject<View | null>;
  /** The view's approximate position, used if it can't be measured. */
  fallback: number;
  /** How much of the page's top is covered by other things. */
  covered: number;
}

/** Scrolls the page until the view is at the top. */
export function scrollToView(scroll: ScrollRef, { view, fallback, covered }: Target) {
  const page = scroll.current;
  // React Native's types lack `getInnerViewRef`.
  const content = (page as unknown as { getInnerViewRef?: () => View | null })?.getInnerViewRef?.();
  if (!page || !view.current) return;
  const go = (y: number) => page.scrollTo({ x: 0, y, animated: true });
  if (!content) return go(fallback);
  view.current.measureLayout(
    content,
    (_x, y) => go(Math.max(y - covered - theme.spacing("4"), 0)),
    () => go(fallback),
  );
}
