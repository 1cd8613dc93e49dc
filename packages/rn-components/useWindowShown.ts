import { useEffect, useState } from "react";

/** True while `visible`, and for `delay` ms after, so that the content can leave. */
export function useWindowShown(visible: boolean, delay: number) {
  const [shown, setShown] = useState(visible);
  // Set while drawing: an effect would cost the overlay its first frame.
  if (visible && !shown) setShown(true);

  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => setShown(false), delay);
    return () => clearTimeout(timer);
  }, [visible, delay]);

  return visible || shown;
}
