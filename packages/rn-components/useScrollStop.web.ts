import { useState } from "react";
import type { ScrollViewProps } from "react-native";

/**
 * Lets a scrolling area have the keyboard's focus. Otherwise, people without a mouse couldn't
 * scroll a text that contains no button or link.
 */
export function useScrollStop(): Partial<ScrollViewProps> {
  const [room, setRoom] = useState(0);
  const [length, setLength] = useState(0);
  return {
    onLayout: ({ nativeEvent }) => setRoom(nativeEvent.layout.height),
    onContentSizeChange: (_width, height) => setLength(height),
    // Sizes are rounded, so they may differ by a pixel.
    tabIndex: room && length > room + 1 ? 0 : undefined,
  };
}
