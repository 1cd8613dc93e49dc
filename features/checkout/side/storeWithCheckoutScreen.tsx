import { type ComponentType, useState } from "react";
import { useWindowDimensions } from "react-native";

import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { FullScreenLoading } from "@tarvik/rn-app/ScreenLoader";
import { theme } from "@tarvik/theme/theme";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { useKeptLayout } from "../useKeptLayout";
import type { CheckoutStep } from "./wide/StoreWithCheckoutScreen";

const StoreWithCheckoutScreen = lazyPart(
  async () => (await import("./wide/StoreWithCheckoutScreen")).StoreWithCheckoutScreen,
  <FullScreenLoading />,
);

/** A screen of its own on phones; beside its store, in a wide window, a step of the checkout. */
export function storeWithCheckoutScreen(Component: ComponentType, step?: CheckoutStep) {
  return function ResponsiveCheckout() {
    const { width } = useWindowDimensions();
    // Drawn anew when the layout changes, but not decided by it: a screen above this one may keep
    // the phone's column, and what was begun here must not go for that.
    useIsCompact();
    const isRoomy = process.env.EXPO_OS === "web" && width >= theme.spacing("screen-lg");
    const isKept = useKeptLayout(({ isKept }) => isKept);
    const [isWide, setIsWide] = useState(isRoomy);
    if (isWide !== isRoomy && !isKept) setIsWide(isRoomy);
    return isWide ? <StoreWithCheckoutScreen step={step} /> : <Component />;
  };
}
