import { DateTime, Settings } from "@tarvik/utils/dateTime";

import type { StoreWithHours } from "./types";

const clocks = new Map<string, DateTime>();

/**
 * Returns the time at the store, to the second. Lists ask for hundreds of stores at once, and
 * reading a time zone is slow, so each zone is read only once a second.
 */
export function storeNow(store: Pick<StoreWithHours, "city"> | null | undefined): DateTime {
  const now = Math.floor(Settings.now() / 1000) * 1000;
  const zone = store?.city?.timezone;
  if (!zone) return DateTime.fromMillis(now);
  const known = clocks.get(zone);
  if (known?.toMillis() === now) return known;
  const local = DateTime.fromMillis(now, { zone });
  // Some devices don't know every time zone. Then use the device's own.
  if (!local.isValid) return DateTime.fromMillis(now);
  clocks.set(zone, local);
  return local;
}
