import { useMemo } from "react";
import type { ViewProps } from "react-native";

/** Properties of a view that notices every touch in it, also in overlays, without handling it. */
export function useActivity(onActivity: () => void): ViewProps {
  return useMemo(() => {
    const notice = () => {
      onActivity();
      return false;
    };
    return { onStartShouldSetResponderCapture: notice, onMoveShouldSetResponderCapture: notice };
  }, [onActivity]);
}
