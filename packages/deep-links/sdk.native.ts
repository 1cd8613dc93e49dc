/*
 * Connects the app to AppsFlyer on phones, by turning the library's callbacks into the promises
 * and the listener that `AttributionSdk` asks for.
 */
import { getDevicePushTokenAsync } from "expo-notifications";
import appsFlyer from "react-native-appsflyer";

import type { AttributionSdk, FoundLink } from "./types";

export const attribution: AttributionSdk = {
  registerDomains: (domains) =>
    new Promise((resolve, reject) =>
      appsFlyer.setOneLinkCustomDomains(domains, () => resolve(), reject),
    ),

  onFoundLink: (callback) => {
    appsFlyer.onDeepLink(({ deepLinkStatus, data }) => {
      // Any other status, such as a failed lookup, is dropped without a word.
      if (deepLinkStatus === "FOUND") callback(data as FoundLink);
    });
  },

  forwardPushToken: async () => {
    const token = await getDevicePushTokenAsync();
    appsFlyer.updateServerUninstallToken(String(token.data));
  },
};
