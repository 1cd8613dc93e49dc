import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { Pressable, type StyleProp, type ViewStyle } from "react-native";
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  type SharedValue,
} from "react-native-reanimated";

import { chevronBar } from "./chevronBar";
import { useControlLabels } from "./useControlLabels";

export interface BottomSheetHandleProps {
  /** The sheet's position: 0 is the lowest, 2 the highest. */
  animatedIndex: SharedValue<number>;
  onPress?: () => void;
  top?: ReactNode;
  bottom?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

const bar = tw`absolute h-1 w-6 bg-neutral-300`;

/**
 * The handle of a bottom sheet. Its two bars form an arrow that shows where the sheet can still
 * move.
 */
export function BottomSheetHandle({
  animatedIndex,
  onPress,
  top,
  bottom,
  style,
}: BottomSheetHandleProps) {
  const holder = useAnimatedStyle(() => {
    const radius = interpolate(animatedIndex.value, [1, 2], [20, 0], Extrapolation.CLAMP);
    return { borderTopLeftRadius: radius, borderTopRightRadius: radius };
  });
  const left = useAnimatedStyle(() => ({ transform: chevronBar(animatedIndex.value, "left") }));
  const right = useAnimatedStyle(() => ({ transform: chevronBar(animatedIndex.value, "right") }));

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={useControlLabels().resize}
      onPress={onPress}
      style={[tw`rounded-t-lg border-b border-white bg-white`, style]}
    >
      {top}
      <Animated.View
        renderToHardwareTextureAndroid
        style={[tw`items-center justify-center pb-4 pt-2.5`, holder]}
      >
        <Animated.View style={[bar, tw`rounded-l-lg`, left]} />
        <Animated.View style={[bar, tw`rounded-r-lg`, right]} />
      </Animated.View>
      {bottom}
    </Pressable>
  );
}
