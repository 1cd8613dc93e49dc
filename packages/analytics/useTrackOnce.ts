import { useEffect, useRef } from "react";

import { Analytics } from "./analytics";
import type { EventProperties } from "./types";

interface Options {
  eventName: string;
  metadata?: EventProperties;
  /** Waits until it holds. */
  predicate?: boolean;
}

/** Records an event once for as long as the component is there. */
export function useTrackOnce({ eventName, metadata, predicate = true }: Options) {
  const isTracked = useRef(false);
  useEffect(() => {
    if (isTracked.current || !predicate) return;
    isTracked.current = true;
    Analytics.track(eventName, metadata);
  }, [eventName, metadata, predicate]);
}
