import { useCallback, useState } from "react";
import type { LayoutChangeEvent } from "react-native";

import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useFootRoom } from "@tarvik/rn-components/useFootRoom";

/**
 * Keeps messages from covering a bar at the foot of the screen. Pass the result to the bar's
 * `onLayout`. `below` is the height of what is under the bar.
 */
export function useFootBar(below = 0) {
  const [height, setHeight] = useState(0);
  const setRoom = useFootRoom.useSetHeight();
  useScreenFocusEffect(() => {
    setRoom(height && height + below);
    return () => setRoom(0);
  }, [height, below, setRoom]);
  return useCallback(
    // In browsers, a screen below another one has no height. Keep the last one.
    ({ nativeEvent }: LayoutChangeEvent) => setHeight((last) => nativeEvent.layout.height || last),
    [],
  );
}
