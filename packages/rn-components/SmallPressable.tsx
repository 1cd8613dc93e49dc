import type { Ref } from "react";
import { Platform, Pressable, View, type PressableProps } from "react-native";

export interface SmallPressableProps extends PressableProps {
  ref?: Ref<View>;
  /** How far around the control a touch still counts, so that a fingertip finds 44 units. */
  room: number;
}

/** A pressable that takes touches around itself, too. */
export function SmallPressable({ room, children, ...props }: SmallPressableProps) {
  if (Platform.OS !== "web") {
    return (
      <Pressable {...props} hitSlop={room}>
        {children}
      </Pressable>
    );
  }
  // Browsers know no hit slop, but a child may reach beyond its parent.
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
