type Timer = ReturnType<typeof setTimeout>;
type Callback = (...args: unknown[]) => void;

/** The app's timers. What fails in one is reported to `onFault`; after `stopAll` nothing runs. */
export function createTimers(onFault: (error: Error) => void) {
  const timers = new Set<Timer>();
  const startedAt = performance.now();
  const now = () => performance.now() - startedAt;
  let isStopped = false;

  function guard(step: () => void) {
    if (isStopped) return;
    try {
      step();
    } catch (error) {
      onFault(error as Error);
    }
  }

  const start =
    (begin: (run: () => void, ms: number) => Timer) =>
    (callback: Callback, ms = 0, ...args: unknown[]) => {
      const timer = begin(() => guard(() => callback(...args)), ms);
      timers.add(timer);
      return timer;
    };
  const later = start(setTimeout);
  const stop = (timer?: Timer) => clearTimeout(timer);

  return {
    guard,
    later,
    stopAll() {
      isStopped = true;
      timers.forEach(stop);
    },
    globals: {
      nativePerformanceNow: now,
      setTimeout: later,
      setInterval: start(setInterval),
      clearTimeout: stop,
      clearInterval: stop,
      requestAnimationFrame: (draw: (time: number) => void) => later(() => draw(now()), 16),
      cancelAnimationFrame: stop,
    },
  };
}
