import { createElement } from "react";
import { View } from "react-native";

import { tw } from "@tarvik/theme/tw";

import type { IframeProps } from "./iframeTypes";

/**
 * Shows a legal page, which can neither leave its frame nor open a window. Without
 * `allow-same-origin` it can't store anything, so nothing of a guest is left for the next one.
 */
export function Iframe({ uri, style, onLoadEnd }: IframeProps) {
  const frame = { border: 0, width: "100%", height: "100%", background: "white" };
  return (
    <View style={[tw`flex-1`, style]}>
      {createElement("iframe", {
        src: uri,
        title: uri,
        sandbox: "allow-scripts",
        onLoad: onLoadEnd,
        style: frame,
      })}
    </View>
  );
}
