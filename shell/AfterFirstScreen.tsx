import { type ReactNode, useEffect, useState } from "react";

import { BasicErrorBoundary } from "@tarvik/rn-app/ErrorBoundary";
import { whenIdle } from "@tarvik/utils/whenIdle";

/** The children show at the latest this long after the start, however busy the app is. */
const LIMIT = 2000;
const GUESS = 300;

const Nothing = () => null;

/**
 * Renders its children only after the first screen, because nobody waits for them. On a bad
 * network, their code may fail to load. Then they are left out, and the screens keep working.
 */
export function AfterFirstScreen({ children }: { children: ReactNode }) {
  const [isTime, setIsTime] = useState(false);
  useEffect(() => whenIdle(() => setIsTime(true), { timeout: LIMIT, guess: GUESS }), []);
  useEffect(() => {
    // If this fails to load, people can still use the tab key.
    if (isTime) import("@tarvik/rn-components/arrowKeys").catch(() => {});
  }, [isTime]);
  return isTime && <BasicErrorBoundary FallbackComponent={Nothing}>{children}</BasicErrorBoundary>;
}
