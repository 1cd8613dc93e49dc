import type { UpdateService } from "./updatesTypes";

/** Browsers load the newest build with each reload, so they need no other updates. */
export const updateService: UpdateService = {
  appInfo: {
    nativeVersion: null,
    nativeBuildNumber: null,
    otaUpdateId: null,
    otaChannel: null,
    packageName: null,
    storeUrl: null,
    country: null,
  },
  isUpdateAvailable: () => Promise.resolve(false),
  downloadUpdate: () => Promise.resolve(),
  reload() {
    globalThis.location?.reload();
    return Promise.resolve();
  },
  fetchStorePage: () => Promise.resolve(null),
};
