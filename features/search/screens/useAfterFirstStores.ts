import { useEffect, useState } from "react";

import { whenIdle } from "@tarvik/utils/whenIdle";

import { useSearch } from "../state/searchContext";

/** Whoever waits for stores that long may have a look at the map meanwhile. */
const LONG = 6000;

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
