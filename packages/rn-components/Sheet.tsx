import { createContext, useContext, useEffect, useState, type ReactNode } from "react";
import { View, type LayoutChangeEvent } from "react-native";
import { Gesture, GestureDetector, type PanGesture } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { isThrownAway, REFUSAL_MS, SLIDE_MS, type SheetProps } from "./sheetTypes";

const Drag = createContext<PanGesture | undefined>(undefined);

const timing = { duration: SLIDE_MS };

/** A sheet that slides in from an edge. People can drag it back there to close it. */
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
  const [thrownAway, setThrownAway] = useState(0);

  useEffect(() => {
    if (size.get()) offset.set(withTiming(visible ? 0 : size.get(), timing));
  }, [visible, offset, size]);

  useEffect(() => {
    if (!thrownAway || !visible) return;
    const timer = setTimeout(() => offset.set(withTiming(0, timing)), REFUSAL_MS);
    return () => clearTimeout(timer);
  }, [thrownAway, visible, offset]);

  const dismiss = () => {
    setThrownAway((times) => times + 1);
    onDismiss?.();
  };
  const pan = Gesture.Pan()
    .enabled(visible)
    .onUpdate(({ translationX, translationY }) => {
      offset.set(Math.max(0, vertical ? translationY : translationX));
    })
    .onEnd(({ velocityX, velocityY }) => {
      if (isThrownAway(offset.get(), size.get(), vertical ? velocityY : velocityX)) {
        scheduleOnRN(dismiss);
      } else {
        offset.set(withTiming(0, timing));
      }
    });

  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const measured = vertical ? layout.height : layout.width;
    if (!size.get()) {
      offset.set(measured);
      offset.set(withTiming(0, timing));
    }
    size.set(measured);
  };

  const slide = useAnimatedStyle(() => ({
    transform: vertical ? [{ translateY: offset.get() }] : [{ translateX: offset.get() }],
  }));

  return (
    <Drag value={vertical ? pan.activeOffsetY(8) : pan.activeOffsetX(8)}>
      <Animated.View style={[style, slide]} onLayout={measure}>
        {children}
      </Animated.View>
    </Drag>
  );
}

/** The part of a sheet with which it can be dragged. */
export function SheetDragArea({ children }: { children: ReactNode }) {
  const drag = useContext(Drag);
  if (!drag) return <>{children}</>;
  return (
    <GestureDetector gesture={drag}>
      <View collapsable={false}>{children}</View>
    </GestureDetector>
  );
}
