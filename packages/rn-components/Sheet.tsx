import { createContext, useContext, useEffect, useMemo, useRef, type ReactNode } from "react";
import { View } from "react-native";
import { Gesture, GestureDetector, type PanGesture } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { isThrownAway, REFUSAL_MS, SLIDE_MS, type SheetProps } from "./sheetTypes";

const Drag = createContext<PanGesture | undefined>(undefined);

/** A sheet that slides in from its edge and follows the finger back to it. */
export function Sheet({
  visible,
  fromDirection,
  distance,
  onDismiss,
  style,
  children,
}: SheetProps) {
  const vertical = fromDirection === "bottom";
  const offset = useSharedValue(distance);
  const size = useSharedValue(0);
  const owner = useRef({ visible, onDismiss });

  useEffect(() => {
    owner.current = { visible, onDismiss };
  });

  useEffect(() => {
    if (size.value) offset.value = withTiming(visible ? 0 : size.value, { duration: SLIDE_MS });
  }, [visible, offset, size]);

  const drag = useMemo(() => {
    const dismiss = () => {
      owner.current.onDismiss?.();
      setTimeout(() => {
        if (owner.current.visible) offset.value = withTiming(0, { duration: SLIDE_MS });
      }, REFUSAL_MS);
    };
    const pan = Gesture.Pan()
      .onUpdate(({ translationX, translationY }) => {
        offset.value = Math.max(0, vertical ? translationY : translationX);
      })
      .onEnd(({ velocityX, velocityY }) => {
        if (isThrownAway(offset.value, size.value, vertical ? velocityY : velocityX)) {
          scheduleOnRN(dismiss);
        } else {
          offset.value = withTiming(0, { duration: SLIDE_MS });
        }
      });
    return vertical ? pan.activeOffsetY(8) : pan.activeOffsetX(8);
  }, [offset, size, vertical]);

  const slide = useAnimatedStyle(() => ({
    transform: vertical ? [{ translateY: offset.value }] : [{ translateX: offset.value }],
  }));

  return (
    <Drag value={drag}>
      <Animated.View
        style={[style, slide]}
        onLayout={({ nativeEvent: { layout } }) => {
          const measured = vertical ? layout.height : layout.width;
          if (!size.value) {
            offset.value = measured;
            offset.value = withTiming(0, { duration: SLIDE_MS });
          }
          size.value = measured;
        }}
      >
        {children}
      </Animated.View>
    </Drag>
  );
}

/** The part of a sheet by which it is dragged. */
export function SheetDragArea({ children }: { children: ReactNode }) {
  const drag = useContext(Drag);
  if (!drag) return <>{children}</>;
  return (
    <GestureDetector gesture={drag}>
      <View collapsable={false}>{children}</View>
    </GestureDetector>
  );
}
