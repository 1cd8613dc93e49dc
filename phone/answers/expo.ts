import { allow, type AnswerFor } from "./device";

const paris = {
  coords: { latitude: 48.8566, longitude: 2.3522, accuracy: 20 },
  timestamp: Date.now(),
};

const english = {
  languageTag: "en-US",
  languageCode: "en",
  regionCode: "US",
  textDirection: "ltr",
  measurementSystem: "us",
  currencyCode: "USD",
  decimalSeparator: ".",
  digitGroupingSeparator: ",",
};

/** What the native half does in a build that names no update service. */
const refuseUpdates = async () => {
  throw new Error("This is not supported when expo-updates is not enabled.");
};

export const answerExpo: AnswerFor = ({ link }) => ({
  NativeModulesProxy: { exportedMethods: {}, modulesConstants: {} },
  ExponentConstants: {
    executionEnvironment: "bare",
    manifest: { name: "Tarvik", slug: "tarvik", scheme: "tarvik", version: "1.0.0", extra: {} },
    statusBarHeight: 24,
    platform: { android: {} },
    isDevice: true,
    deviceName: "Pixel 9",
  },
  ExpoApplication: {
    applicationId: "app.tarvik.customer",
    nativeApplicationVersion: "1.0.0",
    nativeBuildVersion: "1",
  },
  ExpoUpdates: {
    isEnabled: false,
    isEmbeddedLaunch: true,
    runtimeVersion: "1.0.0",
    initialContext: {},
    localAssets: {},
    checkForUpdateAsync: refuseUpdates,
    fetchUpdateAsync: refuseUpdates,
  },
  ExpoLocalization: {
    getLocales: () => [english],
    getCalendars: () => [{ calendar: "gregory", timeZone: "Europe/Paris", uses24hourClock: false }],
  },
  ExpoFontLoader: { getLoadedFonts: () => [] },
  ExpoLinking: { getLinkingURL: () => link },
  ExpoAsset: { downloadAsync: async (address: string) => address },
  ExpoLocation: {
    getForegroundPermissionsAsync: allow,
    requestForegroundPermissionsAsync: allow,
    getLastKnownPositionAsync: async () => paris,
    getCurrentPositionAsync: async () => paris,
  },
  ExpoNotificationPermissionsModule: {
    getPermissionsAsync: allow,
    requestPermissionsAsync: allow,
  },
  ExpoPushTokenManager: { getDevicePushTokenAsync: async () => "device-token" },
  NotificationsServerRegistrationModule: { getInstallationIdAsync: async () => "installation" },
});
