import {
  createContext,
  useContext,
  useEffect,
  useRef,
  useState,
  type ReactNode,
  type TouchEvent,
} from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";

import { lowFrame } from "./lowFrame";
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

/** A sheet that slides in from an edge. People can drag it back there to close it. */
export function Sheet({ visible, fromDirection, onDismiss, style, children }: SheetProps) {
  const vertical = fromDirection === "bottom";
  const sheet = useRef<View>(null);
  const finger = useRef({ origin: 0, offset: 0, at: 0, velocity: 0 });
  const [thrownAway, setThrownAway] = useState(0);

  // Change the element itself. Rendering the content at each move would lag behind the finger.
  const place = (transform: string, transition = "") =>
    Object.assign((sheet.current as unknown as HTMLElement).style, { transform, transition });

  useEffect(() => {
    if (!thrownAway || !visible) return;
    const timer = setTimeout(() => place(""), REFUSAL_MS);
    return () => clearTimeout(timer);
  }, [thrownAway, visible]);

  const positionOf = ({ changedTouches }: TouchEvent) =>
    (vertical ? changedTouches[0]?.clientY : changedTouches[0]?.clientX) ?? 0;

  const drag: DragHandlers = {
    onTouchStart: (event) => {
      finger.current = { origin: positionOf(event), offset: 0, at: event.timeStamp, velocity: 0 };
    },
    onTouchMove: (event) => {
      const { origin, offset: before, at } = finger.current;
      const offset = Math.max(0, positionOf(event) - origin);
      const velocity = ((offset - before) / Math.max(1, event.timeStamp - at)) * 1000;
      finger.current = { origin, offset, at: event.timeStamp, velocity };
      place(`translate${vertical ? "Y" : "X"}(${offset}px)`, "none");
    },
    onTouchEnd: () => {
      const { offset, velocity } = finger.current;
      const node = sheet.current as unknown as HTMLElement;
      if (!offset) return;
      if (!isThrownAway(offset, vertical ? node.offsetHeight : node.offsetWidth, velocity)) {
        place("");
        return;
      }
      node.style.transition = "";
      setThrownAway((times) => times + 1);
      onDismiss?.();
    },
    onTouchCancel: () => place(""),
  };

  return (
    <Drag value={visible ? drag : undefined}>
      <View
        {...lowFrame}
        ref={sheet}
        style={[style, styles[fromDirection], !visible && away[fromDirection]]}
      >
        {children}
      </View>
    </Drag>
  );
}

/** The part of a sheet with which it can be dragged. */
export function SheetDragArea({ children }: { children: ReactNode }) {
  const drag = useContext(Drag);
  return (
    <View style={drag && styles.dragArea} {...(drag as object)}>
      {children}
    </View>
  );
}
