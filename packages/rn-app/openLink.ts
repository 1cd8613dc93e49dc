import { Linking } from "react-native";

import { getMarketingURL } from "@tarvik/utils/getMarketingURL";
import { openURL } from "@tarvik/utils/openURL";

/** Opens a link outside the app. `target` is the name of a browser window, for the web build. */
export function openExternalURL(url: string, target?: string) {
  if (process.env.EXPO_OS === "web" && target) {
    openURL(url, target);
    return Promise.resolve();
  }
  return Linking.openURL(url);
}

export function openLink(url: string) {
  openExternalURL(url).catch(() => {});
}

export function openMarketing({
  language,
  path,
  target,
}: {
  language?: string;
  path: string;
  target?: string;
}) {
  return openExternalURL(getMarketingURL({ language, path }).url, target);
}
