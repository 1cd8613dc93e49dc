import type { ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";

export interface SheetProps {
  visible: boolean;
  /** The edge that the sheet is attached to. */
  fromDirection: "bottom" | "right";
  /** How far from its place the sheet starts, as long as its size isn't known. */
  distance: number;
  onDismiss?: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export const SLIDE_MS = 200;

/** In milliseconds. If the owner hasn't hidden a dragged sheet by then, it slides back. */
export const REFUSAL_MS = 50;

/**
 * Whether a sheet closes when it is released: after being dragged by a third of its size, or flung.
 * `velocity` is in units per second.
 */
export function isThrownAway(offset: number, size: number, velocity: number) {
  "worklet";
  return velocity > 800 || (offset > size / 3 && velocity > -200);
}
