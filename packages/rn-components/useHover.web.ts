import { useEffect, useState, type RefObject } from "react";
import type { TextInput, View } from "react-native";

/** Whether the mouse is over the view. Fingers don't count. */
export function useHover(view: RefObject<View | TextInput | null>) {
  const [hovered, setHovered] = useState(false);
  useEffect(() => {
    const node = view.current as unknown as HTMLElement | null;
    if (!node) return;
    const enter = (event: PointerEvent) => setHovered(event.pointerType !== "touch");
    const leave = () => setHovered(false);
    node.addEventListener("pointerenter", enter);
    node.addEventListener("pointerleave", leave);
    return () => {
      node.removeEventListener("pointerenter", enter);
      node.removeEventListener("pointerleave", leave);
    };
  }, [view]);
  return hovered;
}
