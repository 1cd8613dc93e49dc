const FREE_TRIES = 5;
const FIRST_WAIT_MS = 30_000;
const LONGEST_WAIT_MS = 60 * 60_000;

const TAPS = 10;
const TAPS_WITHIN_MS = 5000;

/** Counts wrong codes, and makes each one after the fifth cost more time. */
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

/** Outlives the screen: whoever comes back to it goes on counting. */
export const codeGuard = createCodeGuard(Date.now);

/** Without a code of six digits nobody gets in. */
export const isCode = (code: string) => /^\d{6}$/.test(code);

/** Tells a tap that ends a quick series of ten from one of many scattered ones. */
export function createTapCounter(now: () => number) {
  let taps: number[] = [];
  return () => {
    taps = [...taps, now()].filter((time) => now() - time < TAPS_WITHIN_MS);
    const isComplete = taps.length >= TAPS;
    if (isComplete) taps = [];
    return isComplete;
  };
}
