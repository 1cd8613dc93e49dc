import { Linking } from "react-native";

import { Datadog } from "@tarvik/datadog/datadog";

import { updateService } from "./sdk";
import { isVersionGt, readStoreVersion } from "./versions";

export interface NativeUpdate {
  isNeeded: boolean;
  currentVersion: string | null;
  latestVersion: string | null;
}

const { appInfo } = updateService;

async function getLatestNativeVersion() {
  try {
    const page = await updateService.fetchStorePage();
    if (page === null) return null;
    const version = readStoreVersion(page);
    if (version) return version;
  } catch {
    // Reported below: an unreachable page and an unreadable one are the same to us.
  }
  Datadog.addError("[@tarvik/rn-app] unable to fetch latest android app version");
  return null;
}

/** Is this build out of date, in the store or over the air, and what to do about it. */
export const Updates = {
  ...appInfo,
  isVersionGt,
  getLatestNativeVersion,
  reloadApp: () => updateService.reload(),

  async needNativeUpdate(): Promise<NativeUpdate> {
    const latestVersion = await getLatestNativeVersion();
    const currentVersion = appInfo.nativeVersion;
    return { isNeeded: isVersionGt(latestVersion, currentVersion), currentVersion, latestVersion };
  },

  async openAppStore() {
    if (appInfo.storeUrl) await Linking.openURL(appInfo.storeUrl);
  },

  async needOTAUpdate() {
    return {
      isNeeded: await updateService.isUpdateAvailable(),
      currentUpdateId: appInfo.otaUpdateId,
    };
  },

  /** The next reload starts it. */
  downloadOTAUpdate: () => updateService.downloadUpdate(),

  async forceOTAUpdate() {
    await updateService.downloadUpdate();
    await updateService.reload();
  },
};
