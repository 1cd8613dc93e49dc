import { sleep } from "@tarvik/utils/sleep";

type Load = (path: string) => Promise<void>;

/** The bundler's name for the function that fetches a screen's code in a browser. */
const loader = `${(globalThis as { __METRO_GLOBAL_PREFIX__?: string }).__METRO_GLOBAL_PREFIX__ ?? ""}__loadBundleAsync`;
const PAUSE_MS = 1000;

/** Without a network, another try would fail, too. Meanwhile people can still go back. */
const untilOnline = () =>
  new Promise<void>((resolve) => {
    if (globalThis.navigator.onLine) resolve();
    else globalThis.addEventListener("online", () => resolve(), { once: true });
  });

/**
 * Fetches a screen's code once more if the first request was lost. The router asks only once and
 * then shows the crash screen, even between the payment and the booking.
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
