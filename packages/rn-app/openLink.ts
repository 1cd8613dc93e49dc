import { Linking } from "react-native";

import { getMarketingURL } from "@tarvik/utils/getMarketingURL";

/** `target` names the browser window of the web build. */
export function openExternalURL(url: string, target?: string) {
  if (process.env.EXPO_OS === "web" && target) {
    // Without "noopener" the opened page could navigate this one.
    globalThis.open(url, target, "noopener");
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
