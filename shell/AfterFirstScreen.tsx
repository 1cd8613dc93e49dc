import { type ReactNode, useEffect, useState } from "react";

import { BasicErrorBoundary } from "@tarvik/rn-app/ErrorBoundary";
import { whenIdle } from "@tarvik/utils/whenIdle";

/** At the latest this long after the start, however busy the app is. */
const LIMIT = 2000;
const GUESS = 300;

const Nothing = () => null;

/**
 * Keeps what no one waits for out of the way of the first screen. Its code may get lost on a bad
 * network, which must not take the screens down.
 */
export function AfterFirstScreen({ children }: { children: ReactNode }) {
  const [isTime, setIsTime] = useState(false);
  useEffect(() => whenIdle(() => setIsTime(true), { timeout: LIMIT, guess: GUESS }), []);
  useEffect(() => {
    // Without them there is still the tab key.
    if (isTime) import("@tarvik/rn-components/arrowKeys").catch(() => {});
  }, [isTime]);
  return isTime && <BasicErrorBoundary FallbackComponent={Nothing}>{children}</BasicErrorBoundary>;
}
