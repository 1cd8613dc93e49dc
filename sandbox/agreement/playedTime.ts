import type { Clock } from "../server/clock";

/** Resolves once all promises that can go on have done so. */
const settled = () => new Promise<void>((resolve) => setImmediate(resolve));

/** Lets hours pass in an instant. Everything that is due in them happens in its order. */
export function createPlayedTime(clock: Clock) {
  const tasks: { at: number; run: () => void }[] = [];

  async function pass(ms: number) {
    const until = clock.now() + ms;
    for (;;) {
      await settled();
      const next = tasks.reduce((a, b) => (b.at < a.at ? b : a), { at: until, run: () => {} });
      if (next.at >= until) break;
      tasks.splice(tasks.indexOf(next), 1);
      clock.set(next.at);
      next.run();
    }
    clock.set(until);
    await settled();
  }

  return {
    pass,
    sleep: (ms: number) => new Promise<void>((run) => tasks.push({ at: clock.now() + ms, run })),
    /** Lets time pass until the promise settles. Returns nothing if it fails or takes too long. */
    async during<Result>(promise: Promise<Result>, longestMs = 120_000) {
      let outcome: { result?: Result } | undefined;
      promise.then(
        (result) => (outcome = { result }),
        () => (outcome = {}),
      );
      for (let waited = 0; !outcome && waited < longestMs; waited += 500) await pass(500);
      return outcome?.result;
    },
  };
}
