import { installedVersion } from "./installedVersion";

/** The installed build's version as the app store numbers it; null in a browser. */
export const nativeVersion = installedVersion;

/**
 * The version that requests send. Outside of production, it is so high that no build counts as too
 * old.
 */
export function getAppVersionHeaderValue(configId: string) {
  return configId === "PRODUCTION" ? nativeVersion || "no-version" : "999.0.0";
}
