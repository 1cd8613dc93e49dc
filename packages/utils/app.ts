/** The maker's apps, as links name them. */
export enum App {
  Customer = "customer",
  Partner = "partner",
  Packages = "packages",
}

/** This app's pages in the app stores; empty until a build names them. */
export const tarvikAppUrls = {
  ios: process.env.EXPO_PUBLIC_APP_STORE_URL ?? "",
  android: process.env.EXPO_PUBLIC_PLAY_STORE_URL ?? "",
};
