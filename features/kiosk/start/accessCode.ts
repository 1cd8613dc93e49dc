const FREE_TRIES = 5;
const FIRST_WAIT_MS = 30_000;
const LONGEST_WAIT_MS = 60 * 60_000;

const TAPS = 10;
const TAPS_WITHIN_MS = 5000;

/** Counts wrong codes. From the fifth on, each one blocks further tries for twice as long. */
export function createCodeGuard(now: () => number) {
  let wrongTries = 0;
  let closedUntil = 0;
  return {
    isOpen: () => now() >= closedUntil,
    check(typed: string, code: string) {
      if (typed === code) {
        wrongTries = 0;
        return true;
      }
      wrongTries += 1;
      const waits = wrongTries - FREE_TRIES;
      if (waits >= 0) {
        closedUntil = now() + Math.min(LONGEST_WAIT_MS, FIRST_WAIT_MS * 2 ** waits);
      }
      return false;
    },
  };
}

/** Shared by all visits, so that leaving the start screen doesn't reset the count. */
export const codeGuard = createCodeGuard(Date.now);

/**
 * Whether the configured code has six digits. Without such a code, nobody can open the settings.
 */
export const isCode = (code: string) => /^\d{6}$/.test(code);

/**
 * Answers a function to call at each tap. It answers true once there were ten taps within five
 * seconds.
 */
export function createTapCounter(now: () => number) {
  let taps: number[] = [];
  return () => {
    taps = [...taps, now()].filter((time) => now() - time < TAPS_WITHIN_MS);
    const isComplete = taps.length >= TAPS;
    if (isComplete) taps = [];
    return isComplete;
  };
}
