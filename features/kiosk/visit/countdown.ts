export const TIMEOUT_MS = 120_000;
export const WARNING_MS = 30_000;

interface Listener {
  /** With the moment at which the time runs out; without one when somebody has shown up. */
  onWarning: (endsAt: number | undefined) => void;
  onEnd: () => void;
}

/**
 * Notices that a guest has gone. Signs only note the time, so that there may be many of them. The
 * time is that of `performance.now`, which goes on evenly when the tablet's clock is set.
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

  /** The timer looks when it would have ended, and goes on if somebody has shown up meanwhile. */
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
    /** Somebody is there. The first sign starts the time. */
    noticeSign() {
      lastSign = performance.now();
      if (!listener) return;
      warn(undefined);
      timer ??= setTimeout(look, TIMEOUT_MS - WARNING_MS);
    },
    getQuietMs: () => performance.now() - lastSign,
  };
}
