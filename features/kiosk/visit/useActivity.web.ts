import { useEffect } from "react";
import type { ViewProps } from "react-native";

const SIGNS = ["pointerdown", "pointermove", "keydown", "wheel"] as const;

/** Overlays lie beside the page's own views, so the document is asked. */
export function useActivity(onActivity: () => void): ViewProps {
  useEffect(() => {
    for (const sign of SIGNS) document.addEventListener(sign, onActivity, true);
    return () => {
      for (const sign of SIGNS) document.removeEventListener(sign, onActivity, true);
    };
  }, [onActivity]);
  return {};
}
