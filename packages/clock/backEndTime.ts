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

/** The latest comparison, by the device's clock and by one that nobody can set. */
let compared: { clock: number; steady: number } | undefined;

/** Whether any reply has told the time. Browsers mostly hide it. */
export const isTimeKnown = () => compared !== undefined;

/**
 * The back end's time. If the device's clock has jumped by just its lag since the comparison,
 * somebody has set it right: the lag no longer counts.
 */
function correctedNow() {
  const now = Date.now();
  const { lag } = useClockLag.getState();
  if (!lag || !compared) return now;
  const jump = now - compared.clock - (performance.now() - compared.steady);
  return Math.abs(jump - lag) < TOLERANCE_MS ? now : now + lag;
}

/**
 * Compares the device's clock with the `Date` header of a reply, and corrects the app's time if it
 * is far off. Otherwise a tablet that nobody looks after, or a phone that was set by hand, would
 * book the wrong day.
 */
export function checkClock(date: string | null | undefined) {
  const difference = Date.parse(date ?? "") - Date.now();
  if (Number.isNaN(difference)) return;
  compared = { clock: Date.now(), steady: performance.now() };
  const lag = Math.abs(difference) > TOLERANCE_MS ? difference : 0;
  // Ignore small changes: some replies just take longer than others.
  if (Math.abs(lag - useClockLag.getState().lag) < MINUTE_MS) return;
  useClockLag.setState({ lag });
  Settings.now = correctedNow;
  tellNow();
  const minutes = Math.round(lag / MINUTE_MS);
  Datadog.logger.warn("The device's clock was compared with the back end's", { minutes });
}
