import { Datadog } from "@tarvik/datadog/datadog";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { Settings } from "@tarvik/utils/dateTime";
import { tellNow } from "@tarvik/utils/useNow";

const MINUTE_MS = 60_000;
const TOLERANCE_MS = 10 * MINUTE_MS;

/** By how many milliseconds the device's clock is behind, where that is too much to book with. */
export const useClockLag = createZustandStore<{ lag: number }>({
  name: "useClockLag",
  initializer: () => ({ lag: 0 }),
});

/**
 * Nobody looks after the clock of a store's tablet, and travellers set their phone's by hand: a
 * wrong one books and charges the wrong day. Takes the `Date` header of a reply.
 */
export function checkClock(date: string | null | undefined) {
  const difference = Date.parse(date ?? "") - Date.now();
  if (Number.isNaN(difference)) return;
  const lag = Math.abs(difference) > TOLERANCE_MS ? difference : 0;
  // Each reply takes another while to arrive.
  if (Math.abs(lag - useClockLag.getState().lag) < MINUTE_MS) return;
  useClockLag.setState({ lag });
  Settings.now = () => Date.now() + lag;
  tellNow();
  const minutes = Math.round(lag / MINUTE_MS);
  Datadog.logger.warn("The device's clock was compared with the back end's", { minutes });
}
