import { useEffect, useState } from "react";

/** The height of the on-screen keyboard, 0 while it is hidden. */
export function useKeyboard() {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const viewport = window.visualViewport;
    if (!viewport) return;
    // Browsers don't report the keyboard, only that less of the page is visible. That also happens
    // when people zoom in.
    const measure = () =>
      setHeight(viewport.scale > 1 ? 0 : Math.max(0, window.innerHeight - viewport.height));
    viewport.addEventListener("resize", measure);
    return () => viewport.removeEventListener("resize", measure);
  }, []);
  return height;
}
