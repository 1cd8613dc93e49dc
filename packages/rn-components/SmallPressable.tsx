import type { Ref } from "react";
import { Platform, Pressable, View, type PressableProps } from "react-native";

export interface SmallPressableProps extends PressableProps {
  ref?: Ref<View>;
  /**
   * Touches this far outside the control count, too. Choose it so that the area is 44 units wide
   * and high, which fingers need.
   */
  room: number;
}

/** A pressable for small controls, which also reacts to touches next to it. */
export function SmallPressable({ room, children, ...props }: SmallPressableProps) {
  if (Platform.OS !== "web") {
    return (
      <Pressable {...props} hitSlop={room}>
        {children}
      </Pressable>
    );
  }
  // Browsers ignore `hitSlop`, so an invisible child makes the control larger.
  return (
    <Pressable {...props}>
      {(state) => (
        <>
          <View
            style={{ position: "absolute", top: -room, right: -room, bottom: -room, left: -room }}
          />
          {typeof children === "function" ? children(state) : children}
        </>
      )}
    </Pressable>
  );
}
