import { useEffect, useState } from "react";

import { useSearch } from "../state/searchContext";

/** Whoever waits for stores that long may have a look at the map meanwhile. */
const LONG = 6000;
/** Some browsers can't tell when they are idle. */
const GUESS = 100;

function whenIdle(action: () => void) {
  if (typeof requestIdleCallback === "undefined") {
    const timer = setTimeout(action, GUESS);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(action, { timeout: 1000 });
  return () => cancelIdleCallback(request);
}

/** True once the first stores can be read. What the list can do without waits for that. */
export function useAfterFirstStores() {
  const { loading } = useSearch();
  const [isTime, setIsTime] = useState(false);

  useEffect(() => {
    if (isTime) return;
    if (!loading) return whenIdle(() => setIsTime(true));
    const timer = setTimeout(() => setIsTime(true), LONG);
    return () => clearTimeout(timer);
  }, [loading, isTime]);

  return isTime;
}
