import { sleep } from "@tarvik/utils/sleep";

const STEP_MS = 50;
const PATIENCE_MS = 30_000;

/** Waits for what the providers above the checkout learn with their next drawing. */
export async function waitFor<Value>(
  read: () => Value | undefined | false,
  { patienceMs = PATIENCE_MS, pause = sleep } = {},
): Promise<Value> {
  for (let waited = 0; ; waited += STEP_MS) {
    const value = read();
    if (value) return value;
    if (waited >= patienceMs) throw new Error("The profile did not load in time");
    await pause(STEP_MS);
  }
}
