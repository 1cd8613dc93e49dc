import { withTimeout } from "./withTimeout";

/** Others took so long that the step was given up before it began. */
export class TurnError extends Error {}

const queues = new Map<string, Promise<unknown>>();

/**
 * Runs a step once no other one of that name runs, in a browser in none of its tabs. A tab that is
 * closed gives way.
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
  // A phone has the app only once.
  const before = queues.get(name) ?? Promise.resolve();
  const turn = withTimeout({
    asyncFn: () => before,
    ms: patienceMs,
    timeoutError: TurnError,
  })().then(step);
  queues.set(name, Promise.allSettled([before, turn]));
  return turn;
}
