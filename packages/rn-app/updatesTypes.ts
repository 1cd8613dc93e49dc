export interface AppInfo {
  nativeVersion: string | null;
  nativeBuildNumber: string | null;
  /** The id of the over-the-air update that is running. */
  otaUpdateId: string | null;
  otaChannel: string | null;
  packageName: string | null;
  storeUrl: string | null;
  country: string | null;
}

export interface UpdateService {
  appInfo: AppInfo;
  isUpdateAvailable: () => Promise<boolean>;
  downloadUpdate: () => Promise<void>;
  reload: () => Promise<void>;
  /** Text of the app's public store page; null where there is no store. */
  fetchStorePage: () => Promise<string | null>;
}
