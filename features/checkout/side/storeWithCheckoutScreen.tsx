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

/**
 * On phones, a step of the checkout is a screen of its own. In wide windows it stands next to the
 * store.
 */
export function storeWithCheckoutScreen(Component: ComponentType, step?: CheckoutStep) {
  return function ResponsiveCheckout() {
    const { width } = useWindowDimensions();
    // This hook is only called so that the screen renders when the layout changes. Its answer isn't
    // used: the phone's layout may have to stay, or what was typed here would be lost.
    useIsCompact();
    const isRoomy = process.env.EXPO_OS === "web" && width >= theme.spacing("screen-lg");
    const isKept = useKeptLayout(({ isKept }) => isKept);
    const [isWide, setIsWide] = useState(isRoomy);
    if (isWide !== isRoomy && !isKept) setIsWide(isRoomy);
    return isWide ? <StoreWithCheckoutScreen step={step} /> : <Component />;
  };
}
