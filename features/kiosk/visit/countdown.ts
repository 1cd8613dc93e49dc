export const TIMEOUT_MS = 120_000;
export const WARNING_MS = 30_000;

interface Listener {
  /**
   * Called with the time at which the countdown ends, or with undefined if the guest is still
   * there.
   */
  onWarning: (endsAt: number | undefined) => void;
  onEnd: () => void;
}

/**
 * Notices when a guest has left. Each sign of the guest only stores its time, so that many signs
 * cost little. Times come from `performance.now`, which isn't affected if the tablet's clock is
 * set.
 */
export function createCountdown() {
  let lastSign = performance.now();
  let listener: Listener | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isWarned = false;

  function warn(endsAt: number | undefined) {
    if (isWarned === (endsAt !== undefined)) return;
    isWarned = endsAt !== undefined;
    listener?.onWarning(endsAt);
  }

  /**
   * Runs when the time would be over. If there was a sign of the guest meanwhile, sets the timer
   * again.
   */
  function look() {
    timer = undefined;
    const endsAt = lastSign + TIMEOUT_MS;
    const left = endsAt - performance.now();
    if (left <= 0) {
      warn(undefined);
      listener?.onEnd();
      return;
    }
    const untilWarning = left - WARNING_MS;
    if (untilWarning <= 0) warn(endsAt);
    timer = setTimeout(look, untilWarning > 0 ? untilWarning : left);
  }

  return {
    start(next: Listener) {
      listener = next;
      lastSign = performance.now();
    },
    stop() {
      clearTimeout(timer);
      timer = undefined;
      warn(undefined);
      listener = undefined;
    },
    /** Called at each sign of a guest. The first one starts the countdown. */
    noticeSign() {
      lastSign = performance.now();
      if (!listener) return;
      warn(undefined);
      timer ??= setTimeout(look, TIMEOUT_MS - WARNING_MS);
    },
    getQuietMs: () => performance.now() - lastSign,
  };
}
