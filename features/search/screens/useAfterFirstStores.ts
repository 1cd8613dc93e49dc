import { useEffect, useState } from "react";

import { whenIdle } from "@tarvik/utils/whenIdle";

import { useSearch } from "../state/searchContext";

/**
 * If the stores take longer than this, load the map anyway, so that people can look at it
 * meanwhile.
 */
const LONG = 6000;

/**
 * Becomes true when people can read the first stores. Whatever the list doesn't need waits for
 * that, so that the stores come sooner.
 */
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
