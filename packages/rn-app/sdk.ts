import type { UpdateService } from "./updatesTypes";

/** A browser always runs the newest build: a reload is the whole update. */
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
