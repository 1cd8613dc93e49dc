interface Options {
  /** At the latest then, however busy the app is. */
  timeout?: number;
  /** Some browsers can't tell when they are idle: how long they are left alone instead. */
  guess?: number;
}

/** For what nobody waits for: acts once the screen stands. The result takes it back. */
export function whenIdle(action: () => void, { timeout = 1000, guess = 100 }: Options = {}) {
  if (typeof requestIdleCallback === "undefined") {
    const timer = setTimeout(action, guess);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(action, { timeout });
  return () => cancelIdleCallback(request);
}
