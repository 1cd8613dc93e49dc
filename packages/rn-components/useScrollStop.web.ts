import { useState } from "react";
import type { ScrollViewProps } from "react-native";

/** Lets the keyboard stop at what scrolls: else a text without a control can't be read to its end. */
export function useScrollStop(): Partial<ScrollViewProps> {
  const [room, setRoom] = useState(0);
  const [length, setLength] = useState(0);
  return {
    onLayout: ({ nativeEvent }) => setRoom(nativeEvent.layout.height),
    onContentSizeChange: (_width, height) => setLength(height),
    // A pixel may be lost in rounding.
    tabIndex: room && length > room + 1 ? 0 : undefined,
  };
}
