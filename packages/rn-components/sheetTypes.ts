import type { ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";

export interface SheetProps {
  visible: boolean;
  /** The edge that the sheet is attached to. */
  fromDirection: "bottom" | "right";
  /** How far away the sheet waits until its own size is known. */
  distance: number;
  onDismiss?: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export const SLIDE_MS = 200;

/** An owner that hasn't hidden the sheet by then keeps it: it slides back. */
export const REFUSAL_MS = 50;

/** Whether a released sheet goes: dragged over a third of its size, or flung (units a second). */
export function isThrownAway(offset: number, size: number, velocity: number) {
  "worklet";
  return velocity > 800 || (offset > size / 3 && velocity > -200);
}
