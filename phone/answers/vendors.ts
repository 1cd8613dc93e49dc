import type { AnswerFor } from "./device";

const contextInfo = {
  appName: "Tarvik",
  appVersion: "1.0.0",
  buildNumber: "1",
  bundleId: "app.tarvik.customer",
  locale: "en-US",
  networkType: "wifi",
  osName: "Android",
  osVersion: "15",
  screenHeight: 915,
  screenWidth: 412,
  screenDensity: 2.6,
  timezone: "Europe/Paris",
  manufacturer: "Google",
  model: "Pixel 9",
  deviceName: "Pixel 9",
  deviceId: "device",
  deviceType: "android",
};

const cloudApp = {
  appConfig: { name: "[DEFAULT]", automaticDataCollectionEnabled: true },
  options: { apiKey: "key", appId: "app", projectId: "project" },
};

/** Plays the SDKs of outside services, but only what the app waits for. */
export const answerVendors: AnswerFor = () => ({
  NativeRNFBTurboApp: {
    getConstants: () => ({ NATIVE_FIREBASE_APPS: [cloudApp], FIREBASE_RAW_JSON: "{}" }),
  },
  NativeRNFBTurboAuth: { getConstants: () => ({ APP_LANGUAGE: {}, APP_USER: {} }) },
  AnalyticsReactNative: { getContextInfo: async () => contextInfo },
  AnalyticsReactNativePluginAdvertisingId: {
    getAdvertisingId: async () => "advertising-id",
    getIsLimitAdTrackingEnableStatus: async () => false,
  },
  RNAppsFlyer: {
    initSdkWithPromise: async () => "Success",
    // The SDK never answers while the app has no window.
    logEventWithPromise: () => new Promise(() => {}),
    setOneLinkCustomDomains: (_domains: string[], done: (result: string) => void) =>
      done("Success"),
  },
  DdRum: { getCurrentSessionId: async () => "monitoring-session" },
});
