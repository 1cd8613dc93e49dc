import * as Application from "expo-application";
import { getLocales } from "expo-localization";
import * as ExpoUpdates from "expo-updates";

import type { UpdateService } from "./updatesTypes";

const packageName = Application.applicationId;

export const updateService: UpdateService = {
  appInfo: {
    nativeVersion: Application.nativeApplicationVersion,
    nativeBuildNumber: Application.nativeBuildVersion,
    otaUpdateId: ExpoUpdates.updateId,
    otaChannel: ExpoUpdates.channel,
    packageName,
    storeUrl: packageName && `market://details?id=${packageName}`,
    country: getLocales()[0]?.regionCode ?? null,
  },
  async isUpdateAvailable() {
    if (!ExpoUpdates.isEnabled) return false;
    const { isAvailable, isRollBackToEmbedded } = await ExpoUpdates.checkForUpdateAsync();
    // An update that was withdrawn is left in the same way, for the scripts of the installed build.
    return isAvailable || isRollBackToEmbedded;
  },
  async downloadUpdate() {
    // Without an update service, this would fail, and nobody could reload the app.
    if (ExpoUpdates.isEnabled) await ExpoUpdates.fetchUpdateAsync();
  },
  reload: () => ExpoUpdates.reloadAsync(),
  async fetchStorePage() {
    const page = new URL("https://play.google.com/store/apps/details");
    page.search = new URLSearchParams({ id: packageName ?? "", hl: "en", gl: "US" }).toString();
    const response = await fetch(page, { headers: { "sec-fetch-site": "same-origin" } });
    return response.text();
  },
};
