import { useEffect, useRef, useState, type RefObject } from "react";
import { Dimensions, type View } from "react-native";

export interface InViewOptions {
  viewRef: RefObject<View | null>;
  /** Whenever this changes, the view's position is checked again. */
  currentScrollYPos?: number;
  /** How far above the window's bottom the view's lower edge must be. */
  windowHeightMargin?: number;
  onEnter?: () => void;
  onInitialEnter?: () => void;
  onExit?: () => void;
}

/** Whether the view's lower edge is inside the window. */
export function useInView({
  viewRef,
  currentScrollYPos,
  windowHeightMargin = 0,
  ...callbacks
}: InViewOptions) {
  const [inView, setInView] = useState(false);
  const state = useRef({ inView: false, measuring: false, entered: false });
  const latest = useRef({ ...callbacks, windowHeightMargin });
  useEffect(() => {
    latest.current = { ...callbacks, windowHeightMargin };
  });

  useEffect(() => {
    const { current } = state;
    if (current.measuring || !viewRef.current) return;
    current.measuring = true;
    viewRef.current.measureInWindow((_x, y, _width, height) => {
      current.measuring = false;
      const { onEnter, onInitialEnter, onExit, windowHeightMargin: margin } = latest.current;
      const bottom = y + height;
      const visible = bottom > 0 && bottom <= Dimensions.get("window").height - margin;
      if (visible === current.inView) return;
      current.inView = visible;
      setInView(visible);
      if (!visible) return onExit?.();
      onEnter?.();
      if (current.entered) return;
      current.entered = true;
      onInitialEnter?.();
    });
  }, [currentScrollYPos, viewRef]);

  return inView;
}
