import { useEffect, useRef } from "react";

import { Analytics } from "./analytics";
import type { EventProperties } from "./types";

interface Options {
  eventName: string;
  metadata?: EventProperties;
  /** The event is recorded only once this is true. */
  predicate?: boolean;
}

/** Records an event once, however often the component renders. */
export function useTrackOnce({ eventName, metadata, predicate = true }: Options) {
  const isTracked = useRef(false);
  useEffect(() => {
    if (isTracked.current || !predicate) return;
    isTracked.current = true;
    Analytics.track(eventName, metadata);
  }, [eventName, metadata, predicate]);
}
