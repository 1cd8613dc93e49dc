import { getCalendars } from "expo-localization";
import { IANAZone } from "luxon";

import { Datadog } from "@tarvik/datadog/datadog";

import { DateTime, Settings } from "./dateTime";

/** Makes the device's time zone the one in which dates are read, and returns its name. */
export function setDefaultTimezone() {
  const reported = getCalendars()[0]?.timeZone;
  // With a zone that the date formatting doesn't know, every date would be invalid.
  const zone =
    reported && IANAZone.isValidZone(reported)
      ? reported
      : new Intl.DateTimeFormat().resolvedOptions().timeZone;
  Settings.defaultZone = zone;
  return zone;
}

const reportedZones = new Set<string>();

/** The instant of an ISO text in a store's zone; invalid when the device doesn't know the zone. */
export function getDateInTimezone(text: string, zone: string) {
  const date = DateTime.fromISO(text);
  const local = date.setZone(zone);
  if (date.isValid && !local.isValid && !reportedZones.has(zone)) {
    reportedZones.add(zone);
    void Datadog.addError(`[@tarvik/rn-app] Timezone not supported on android: ${zone}`);
  }
  return date.isValid ? local : date;
}
