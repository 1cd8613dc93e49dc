import { WebView } from "react-native-webview";

import { tw } from "@tarvik/theme/tw";

import type { IframeProps } from "./iframeTypes";
import { isOnSite } from "./isOnSite";

/** Shows a page of the customer site, and nothing else: a guest must not browse from there. */
export function Iframe({ uri, style, onLoadEnd }: IframeProps) {
  return (
    <WebView
      source={{ uri }}
      // Anything left out here would open in the tablet's browser.
      originWhitelist={["*"]}
      onShouldStartLoadWithRequest={({ url }) => isOnSite(url)}
      setSupportMultipleWindows={false}
      limitsNavigationsToAppBoundDomains
      textInteractionEnabled={false}
      showsHorizontalScrollIndicator={false}
      startInLoadingState
      onLoadEnd={onLoadEnd}
      style={[tw`flex-1 bg-white`, style]}
    />
  );
}
