import { WebView } from "react-native-webview";

import { tw } from "@tarvik/theme/tw";

import type { IframeProps } from "./iframeTypes";
import { isLegalPage } from "./isLegalPage";

/**
 * Shows a legal page, and nothing else: a guest must not browse from there. What a page would keep
 * of one guest is gone with it.
 */
export function Iframe({ uri, style, onLoadEnd }: IframeProps) {
  return (
    <WebView
      source={{ uri }}
      // Anything left out here would open in the tablet's browser.
      originWhitelist={["*"]}
      onShouldStartLoadWithRequest={({ url }) => isLegalPage(url)}
      setSupportMultipleWindows={false}
      incognito
      domStorageEnabled={false}
      limitsNavigationsToAppBoundDomains
      textInteractionEnabled={false}
      showsHorizontalScrollIndicator={false}
      startInLoadingState
      onLoadEnd={onLoadEnd}
      style={[tw`flex-1 bg-white`, style]}
    />
  );
}
