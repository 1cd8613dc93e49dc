import { withTimeout } from "./withTimeout";

/** The steps before this one took too long, so it was given up before it began. */
export class TurnError extends Error {}

const queues = new Map<string, Promise<unknown>>();

/**
 * Lets the next step of this name begin at once. Call this if the step that the others wait for can
 * never end. In browsers, this does nothing.
 */
export const forgetTurn = (name: string) => void queues.delete(name);

/**
 * Runs one step of this name at a time, in a browser across all its tabs. If a tab is closed, its
 * step no longer blocks the others.
 */
export async function inTurn<Result>(
  name: string,
  patienceMs: number,
  step: () => Promise<Result>,
): Promise<Result> {
  const locks: LockManager | undefined = globalThis.navigator?.locks;
  if (locks) {
    const wait = new AbortController();
    const timer = setTimeout(() => wait.abort(new TurnError()), patienceMs);
    try {
      return await locks.request(name, { signal: wait.signal }, step);
    } finally {
      clearTimeout(timer);
    }
  }
  // Without locks, as on phones, `queues` makes the steps wait for each other.
  const before = queues.get(name) ?? Promise.resolve();
  const turn = withTimeout({
    asyncFn: () => before,
    ms: patienceMs,
    timeoutError: TurnError,
  })().then(step);
  queues.set(name, Promise.allSettled([before, turn]));
  return turn;
}
