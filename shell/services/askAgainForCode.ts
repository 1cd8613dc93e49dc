import { sleep } from "@tarvik/utils/sleep";

type Load = (path: string) => Promise<void>;

/** The bundler's own name for what fetches a screen's code in a browser. */
const loader = `${(globalThis as { __METRO_GLOBAL_PREFIX__?: string }).__METRO_GLOBAL_PREFIX__ ?? ""}__loadBundleAsync`;
const PAUSE_MS = 1000;

/** Without any network the next try would be in vain, and the way back stays open meanwhile. */
const untilOnline = () =>
  new Promise<void>((resolve) => {
    if (globalThis.navigator.onLine) resolve();
    else globalThis.addEventListener("online", () => resolve(), { once: true });
  });

/**
 * One request lost on a bad network must not end in the crash screen, least of all on the way from
 * the payment to the booking: the router asks for a screen's code once and keeps the failure.
 */
export function askAgainForCode() {
  const scope = globalThis as unknown as Record<string, Load | undefined>;
  const load = scope[loader];
  if (!load) return;
  scope[loader] = (path) =>
    load(path).catch(async () => {
      await sleep(PAUSE_MS);
      await untilOnline();
      return load(path);
    });
}
