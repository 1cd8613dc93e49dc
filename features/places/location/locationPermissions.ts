import { Analytics } from "@tarvik/analytics/analytics";
import { LocationEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import { IgnorableError } from "@tarvik/utils/IgnorableError";
import { withTimeout } from "@tarvik/utils/withTimeout";

import { locationService } from "./sdk";
import type { LocationPermission } from "./types";

const PATIENCE = 10_000;

function trackPermissionsChanges(
  previousPermissions: LocationPermission["status"],
  permissions: LocationPermission["status"],
) {
  Analytics.track(LocationEvents.AskedForGeolocationPermissions, {
    previousPermissions,
    permissions,
  });
  void Analytics.identify(undefined, { geolocationPermissions: permissions });
  void Datadog.addSessionContext("application", { geolocationPermissions: permissions });
}

/** Holds the last known permission, and records its changes for analytics. */
export const LocationPermissions = {
  permissions: {
    status: "undetermined",
    expires: "never",
    granted: false,
    canAskAgain: true,
  } as LocationPermission,

  async getForegroundPermissionsAsync() {
    const read = await locationService.getPermission();
    // Now and then the system forgets an earlier answer. Then keep that.
    const isForgotten = read.status === "undetermined" && this.permissions.status !== read.status;
    return isForgotten ? this.permissions : this.hold(read);
  },

  async requestForegroundPermissionsAsync() {
    return this.hold(await locationService.requestPermission());
  },

  hold(permissions: LocationPermission) {
    const { status } = this.permissions;
    if (permissions.status !== status) trackPermissionsChanges(status, permissions.status);
    this.permissions = permissions;
    return permissions;
  },
};

export const readLocationPermissions = withTimeout({
  asyncFn: () => LocationPermissions.getForegroundPermissionsAsync(),
  ms: PATIENCE,
  label: "readLocationPermissions",
  onTimeout: () => Analytics.track(LocationEvents.ReadPermissionsTimeout),
  timeoutError: IgnorableError,
});

/** Waits for as long as people think about it. The event only records that it takes long. */
export async function requestLocationPermissions() {
  const reminder = setTimeout(
    () => Analytics.track(LocationEvents.RequestPermissionsTimeout),
    PATIENCE,
  );
  try {
    return await LocationPermissions.requestForegroundPermissionsAsync();
  } finally {
    clearTimeout(reminder);
  }
}
