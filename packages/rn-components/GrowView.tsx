import { tw } from "@tarvik/theme/tw";
import { useState, type ReactNode } from "react";
import { Platform, View, type StyleProp, type ViewStyle } from "react-native";

import { TransitionView } from "./TransitionView";

export interface GrowViewProps {
  children?: ReactNode;
  hide?: boolean;
  viewStyle?: StyleProp<ViewStyle>;
}

// In browsers, the keyboard could reach controls that are hidden only by the view's height.
const isWeb = Platform.OS === "web";
const transition = {
  transitionProperty: isWeb ? ["height", "visibility"] : ["height"],
  transitionDuration: "150ms",
};
const folded = isWeb ? ({ visibility: "hidden" } as object) : undefined;

/** Grows to the height of its content, and shrinks to nothing while `hide` is set. */
export function GrowView({ children, hide = false, viewStyle }: GrowViewProps) {
  const [height, setHeight] = useState(0);
  return (
    <TransitionView
      aria-hidden={hide}
      importantForAccessibility={hide ? "no-hide-descendants" : "auto"}
      style={[tw`overflow-hidden`, transition, { height: hide ? 0 : height }, hide && folded]}
    >
      <View
        style={[tw`absolute inset-x-0 top-0`, viewStyle]}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      >
        {children}
      </View>
    </TransitionView>
  );
}
