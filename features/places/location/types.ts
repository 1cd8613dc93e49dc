export interface LocationPermission {
  status: "granted" | "denied" | "undetermined";
  granted: boolean;
  /** Whether the system would still show its dialog. */
  canAskAgain: boolean;
  /** A timestamp, or "never". */
  expires: "never" | number;
}

export interface DevicePoint {
  latitude: number;
  longitude: number;
  /** In metres. */
  accuracy?: number;
}

/** What the app needs from the location service of a phone or browser. */
export interface LocationService {
  getPermission: () => Promise<LocationPermission>;
  /** Shows the system's dialog, and waits for the answer. */
  requestPermission: () => Promise<LocationPermission>;
  /**
   * Returns a position that is at most `maxAge` milliseconds old and accurate to `requiredAccuracy`
   * metres.
   */
  getLastKnownPosition: (options: {
    maxAge: number;
    requiredAccuracy: number;
  }) => Promise<DevicePoint | undefined>;
  getCurrentPosition: () => Promise<DevicePoint>;
  /** Absent in browsers: only phones have a settings page for each app. */
  openSettings?: () => Promise<void>;
}
