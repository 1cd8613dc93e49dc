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
    // Continue below, where the error is reported.
  }
  Datadog.addError("[@tarvik/rn-app] unable to fetch latest android app version");
  return null;
}

/**
 * Tells whether there is a newer version of the app, in the store or over the air, and helps to get
 * it.
 */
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

  /** Downloads the update. It is used from the next reload on. */
  downloadOTAUpdate: () => updateService.downloadUpdate(),

  async forceOTAUpdate() {
    await updateService.downloadUpdate();
    await updateService.reload();
  },
};
