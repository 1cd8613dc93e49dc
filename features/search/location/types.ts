export interface LocationPermission {
  status: "granted" | "denied" | "undetermined";
  granted: boolean;
  /** Whether the system would still show its dialog. */
  canAskAgain: boolean;
  /** A time, or "never". */
  expires: "never" | number;
}

export interface DevicePoint {
  latitude: number;
  longitude: number;
  /** In metres. */
  accuracy?: number;
}

/** What the app needs of the platform's location service. */
export interface LocationService {
  getPermission: () => Promise<LocationPermission>;
  /** Shows the system's dialog and waits for the person. */
  requestPermission: () => Promise<LocationPermission>;
  /** A fix at most `maxAge` milliseconds old that is good to `requiredAccuracy` metres. */
  getLastKnownPosition: (options: {
    maxAge: number;
    requiredAccuracy: number;
  }) => Promise<DevicePoint | undefined>;
  getCurrentPosition: () => Promise<DevicePoint>;
  /** Absent where an app has no page in the system's settings. */
  openSettings?: () => Promise<void>;
}
