import { type ReactNode, useState } from "react";
import { Pressable, type StyleProp, View, type ViewStyle } from "react-native";

import { tw } from "@tarvik/theme/tw";

/** "xs" has the picture above the text, "sm" next to it, for wide windows. */
export type StoreCardSize = "xs" | "sm";

export interface StoreCardFrameProps {
  store: { id: string };
  /** The store can't take the bags. */
  isPale?: boolean;
  selected?: boolean;
  onPress?: () => void;
  onMouseEnter?: () => void;
  onMouseLeave?: () => void;
  size?: StoreCardSize;
  viewStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const frame = (size: StoreCardSize) =>
  tw`w-full overflow-hidden rounded-xl border ${size === "sm" ? "flex-row gap-4 p-3" : ""}`;

/** The frame of every store card. */
export function StoreCardFrame({
  store,
  isPale = false,
  selected = false,
  onPress,
  onMouseEnter,
  onMouseLeave,
  size = "xs",
  viewStyle,
  children,
}: StoreCardFrameProps) {
  const [isHovered, setIsHovered] = useState(false);
  return (
    <Pressable
      accessibilityRole="button"
      onHoverIn={() => {
        setIsHovered(true);
        onMouseEnter?.();
      }}
      onHoverOut={() => {
        setIsHovered(false);
        onMouseLeave?.();
      }}
      onPress={onPress}
      style={({ pressed }) => [
        frame(size),
        tw`bg-white ${selected || isHovered || pressed ? "border-primary" : "border-neutral-200"}`,
        isPale && { opacity: 0.8 },
        viewStyle,
      ]}
      testID={`store-${store.id}`}
    >
      {children}
    </Pressable>
  );
}

export function StoreCardFrameSkeleton({
  size = "xs",
  viewStyle,
  children,
}: Pick<StoreCardFrameProps, "size" | "viewStyle" | "children">) {
  return (
    <View aria-busy style={[frame(size), tw`border-transparent bg-white`, viewStyle]}>
      {children}
    </View>
  );
}
