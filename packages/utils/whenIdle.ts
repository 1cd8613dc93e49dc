interface Options {
  /** Runs the action after this time at the latest, however busy the app is. */
  timeout?: number;
  /** How long to wait in browsers that can't tell when they are idle. */
  guess?: number;
}

/**
 * Runs something that nobody waits for, once the app has nothing else to do. Returns a function
 * that cancels it.
 */
export function whenIdle(action: () => void, { timeout = 1000, guess = 100 }: Options = {}) {
  if (typeof requestIdleCallback === "undefined") {
    const timer = setTimeout(action, guess);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(action, { timeout });
  return () => cancelIdleCallback(request);
}
