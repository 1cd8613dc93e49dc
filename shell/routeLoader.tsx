import { useEffect, useState } from "react";
import * as drawnByRouter from "expo-router/build/views/SuspenseFallback";

import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

/** A screen whose code comes sooner than that needs no loader before it. */
const PATIENCE_MS = 300;

// The page shows the loader until the app draws: the first screen goes on with it.
let isFirst = true;

function RouteLoader() {
  const [isLate, setIsLate] = useState(isFirst);
  useEffect(() => {
    isFirst = false;
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLate && <ScreenLoader />;
}

// The router draws nothing while it waits for a screen's code, and offers no other way to say what.
Object.assign(drawnByRouter, { SuspenseFallback: RouteLoader });
