import { useCallback, useState } from "react";
import type { LayoutChangeEvent } from "react-native";

import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useFootRoom } from "@tarvik/rn-components/useFootRoom";

/**
 * Keeps lasting messages off what sticks to a screen's foot; goes to its `onLayout`. `below` is what
 * of the screen lies under it.
 */
export function useFootBar(below = 0) {
  const [height, setHeight] = useState(0);
  const setRoom = useFootRoom.useSetHeight();
  useScreenFocusEffect(() => {
    setRoom(height && height + below);
    return () => setRoom(0);
  }, [height, below, setRoom]);
  return useCallback(
    // A screen that lies under another one has no height in a browser.
    ({ nativeEvent }: LayoutChangeEvent) => setHeight((last) => nativeEvent.layout.height || last),
    [],
  );
}
