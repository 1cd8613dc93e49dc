import {
  createContext,
  useContext,
  useEffect,
  useMemo,
  useRef,
  type ReactNode,
  type TouchEvent,
} from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";

import { isThrownAway, REFUSAL_MS, SLIDE_MS, type SheetProps } from "./sheetTypes";

interface DragHandlers {
  onTouchStart(event: TouchEvent): void;
  onTouchMove(event: TouchEvent): void;
  onTouchEnd(event: TouchEvent): void;
  onTouchCancel(event: TouchEvent): void;
}

const Drag = createContext<DragHandlers | undefined>(undefined);

const slide = {
  transitionProperty: "transform",
  transitionDuration: `${SLIDE_MS}ms`,
  transitionTimingFunction: "ease-out",
  animationDuration: `${SLIDE_MS}ms`,
  animationTimingFunction: "cubic-bezier(0.2, 0.8, 0.3, 1)",
};
const styles = StyleSheet.create({
  bottom: { ...slide, animationKeyframes: [{ from: { transform: "translateY(100%)" } }] },
  right: { ...slide, animationKeyframes: [{ from: { transform: "translateX(100%)" } }] },
  dragArea: { touchAction: "none" },
} as Record<string, object>) as Record<"bottom" | "right" | "dragArea", ViewStyle>;

const away = {
  bottom: { transform: "translateY(100%)" },
  right: { transform: "translateX(100%)" },
} satisfies Record<string, ViewStyle>;

/** A sheet that slides in from its edge and follows the finger back to it. */
export function Sheet({ visible, fromDirection, onDismiss, style, children }: SheetProps) {
  const sheet = useRef<View>(null);
  const owner = useRef({ visible, onDismiss });

  useEffect(() => {
    owner.current = { visible, onDismiss };
  });

  const drag = useMemo<DragHandlers>(() => {
    const vertical = fromDirection === "bottom";
    const positionOf = ({ changedTouches }: TouchEvent) =>
      (vertical ? changedTouches[0]?.clientY : changedTouches[0]?.clientX) ?? 0;
    const node = () => sheet.current as unknown as HTMLElement;
    const release = () => {
      node().style.transition = "";
      node().style.transform = "";
    };
    let origin = 0;
    let offset = 0;
    let last = { offset: 0, at: 0, velocity: 0 };

    return {
      onTouchStart: (event) => {
        origin = positionOf(event);
        offset = 0;
        last = { offset: 0, at: event.timeStamp, velocity: 0 };
      },
      // Written to the page directly: drawing the content at every move would lag behind the finger.
      onTouchMove: (event) => {
        offset = Math.max(0, positionOf(event) - origin);
        const elapsed = Math.max(1, event.timeStamp - last.at);
        const velocity = ((offset - last.offset) / elapsed) * 1000;
        last = { offset, at: event.timeStamp, velocity };
        node().style.transition = "none";
        node().style.transform = `translate${vertical ? "Y" : "X"}(${offset}px)`;
      },
      onTouchEnd: () => {
        if (!offset) return;
        const size = vertical ? node().offsetHeight : node().offsetWidth;
        if (!isThrownAway(offset, size, last.velocity)) return release();
        node().style.transition = "";
        owner.current.onDismiss?.();
        setTimeout(() => {
          if (owner.current.visible && sheet.current) release();
        }, REFUSAL_MS);
      },
      onTouchCancel: release,
    };
  }, [fromDirection]);

  return (
    <Drag value={drag}>
      <View ref={sheet} style={[style, styles[fromDirection], !visible && away[fromDirection]]}>
        {children}
      </View>
    </Drag>
  );
}

/** The part of a sheet by which it is dragged. */
export function SheetDragArea({ children }: { children: ReactNode }) {
  const drag = useContext(Drag);
  return (
    <View style={drag && styles.dragArea} {...(drag as object)}>
      {children}
    </View>
  );
}
