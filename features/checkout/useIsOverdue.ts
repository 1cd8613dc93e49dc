import { useEffect, useState } from "react";

/** Whether something is awaited for longer than it may take. */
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
