import { useEffect } from "react";
import type { ViewProps } from "react-native";

const SIGNS = ["pointerdown", "pointermove", "keydown", "wheel"] as const;

/** Listens on the document, because overlays are rendered outside of the page's views. */
export function useActivity(onActivity: () => void): ViewProps {
  useEffect(() => {
    for (const sign of SIGNS) document.addEventListener(sign, onActivity, true);
    return () => {
      for (const sign of SIGNS) document.removeEventListener(sign, onActivity, true);
    };
  }, [onActivity]);
  return {};
}
