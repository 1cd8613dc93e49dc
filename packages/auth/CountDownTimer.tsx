import { useEffect, useRef, useState } from "react";

const TICK_MS = 1000;

/** Shows the seconds that are left, zero included, then tells that they are over. */
export function CountDownTimer({ seconds = 60, onEnd }: { seconds?: number; onEnd: () => void }) {
  const [left, setLeft] = useState(seconds);
  const end = useRef(onEnd);
  useEffect(() => {
    end.current = onEnd;
  });

  useEffect(() => {
    // Ticks stop while the person looks the code up in another app, the clock doesn't.
    const start = Date.now();
    const timer = setInterval(() => {
      const next = seconds - Math.round((Date.now() - start) / TICK_MS);
      if (next >= 0) return setLeft(next);
      clearInterval(timer);
      end.current();
    }, TICK_MS);
    return () => clearInterval(timer);
  }, [seconds]);

  return ` (${left}s)`;
}
