import { useEffect, useState } from "react";

/** Whether something has taken longer than `limitMs`. */
export function useIsOverdue(isAwaited: boolean, limitMs: number) {
  const [isOverdue, setIsOverdue] = useState(false);
  useEffect(() => {
    if (!isAwaited) return;
    const timer = setTimeout(() => setIsOverdue(true), limitMs);
    return () => {
      clearTimeout(timer);
      setIsOverdue(false);
    };
  }, [isAwaited, limitMs]);
  return isAwaited && isOverdue;
}
