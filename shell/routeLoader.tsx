import { useEffect, useState } from "react";
import * as drawnByRouter from "expo-router/build/views/SuspenseFallback";

import { PageLoader } from "@tarvik/rn-app/ScreenLoader";

/** The loader shows only if a screen's code takes longer than this. */
const PATIENCE_MS = 300;

// The HTML page shows a loader until the app draws. Before the first screen, keep showing it.
let isFirst = true;

function RouteLoader() {
  const [isLate, setIsLate] = useState(isFirst);
  useEffect(() => {
    isFirst = false;
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLate && <PageLoader />;
}

// While a screen's code loads, the router shows nothing. The only way to show a loader is to
// replace this component of the router.
Object.assign(drawnByRouter, { SuspenseFallback: RouteLoader });
