import { createElement } from "react";
import { View } from "react-native";

import { tw } from "@tarvik/theme/tw";

import type { IframeProps } from "./iframeTypes";

/** Shows a page of the customer site, which can neither leave its frame nor open another window. */
export function Iframe({ uri, style, onLoadEnd }: IframeProps) {
  const frame = { border: 0, width: "100%", height: "100%", background: "white" };
  return (
    <View style={[tw`flex-1`, style]}>
      {createElement("iframe", {
        src: uri,
        title: uri,
        sandbox: "allow-same-origin allow-scripts",
        onLoad: onLoadEnd,
        style: frame,
      })}
    </View>
  );
}
