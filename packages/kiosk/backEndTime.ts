import { Datadog } from "@tarvik/datadog/datadog";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { Settings } from "@tarvik/utils/dateTime";
import { tellNow } from "@tarvik/utils/useNow";

const MINUTE_MS = 60_000;
const TOLERANCE_MS = 10 * MINUTE_MS;

/**
 * How far the device's clock is behind the back end's, in milliseconds. Small differences count as
 * 0.
 */
export const useClockLag = createZustandStore<{ lag: number }>({
  name: "useClockLag",
  initializer: () => ({ lag: 0 }),
});

/**
 * Compares the device's clock with the `Date` header of a reply, and corrects the app's time if it
 * is far off. Otherwise a tablet that nobody looks after, or a phone that was set by hand, would
 * book the wrong day.
 */
export function checkClock(date: string | null | undefined) {
  const difference = Date.parse(date ?? "") - Date.now();
  if (Number.isNaN(difference)) return;
  const lag = Math.abs(difference) > TOLERANCE_MS ? difference : 0;
  // Ignore small changes: some replies just take longer than others.
  if (Math.abs(lag - useClockLag.getState().lag) < MINUTE_MS) return;
  useClockLag.setState({ lag });
  Settings.now = () => Date.now() + lag;
  tellNow();
  const minutes = Math.round(lag / MINUTE_MS);
  Datadog.logger.warn("The device's clock was compared with the back end's", { minutes });
}
