import { useEffect, useState } from "react";

/**
 * Returns true while `visible` is, and for `delay` milliseconds after that, so that the content can
 * move out.
 */
export function useWindowShown(visible: boolean, delay: number) {
  const [shown, setShown] = useState(visible);
  // Set this while rendering. From an effect, the overlay would appear a frame later.
  if (visible && !shown) setShown(true);

  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => setShown(false), delay);
    return () => clearTimeout(timer);
  }, [visible, delay]);

  return visible || shown;
}
