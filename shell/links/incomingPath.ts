import { Linking } from "react-native";

import { Datadog } from "@tarvik/datadog/datadog";
import { SKIP_LAUNCH_URL_KEY } from "@tarvik/rn-app/launchUrl";
import { Persistency } from "@tarvik/storage/persistency";

import { readLastNotification } from "../services/notifications";
import { toInAppPath, withoutQuery } from "./inAppPath";
import { followNotification } from "./tappedNotification";

function report(scope: string, error: unknown) {
  Datadog.addError(`[${scope}] Failed to get initial URL`, { error, errorAsString: String(error) });
}

/** The address to open at launch: an app link wins over the notification that was tapped. */
export async function getInitialURL() {
  if (await Persistency.getItem(SKIP_LAUNCH_URL_KEY)) {
    await Persistency.removeItem(SKIP_LAUNCH_URL_KEY);
    return "/";
  }
  try {
    const address = await Linking.getInitialURL();
    const link = toInAppPath(address);
    if (link) return link;
    if (address) Datadog.addError("[links] Refused a link", { path: withoutQuery(address) });
  } catch (error) {
    report("universal-links", error);
  }
  try {
    const notification = await readLastNotification();
    return notification && (await followNotification(notification, { foreground: false }));
  } catch (error) {
    report("push-notifications", error);
    return undefined;
  }
}

/** PayPal's page leads back to the app by these; the payment that waits for them reads them itself. */
export const isFromPaypal = (address: string) =>
  /:\/\/onetouch\/v1\/|\/s\/paypal\/(success|cancel)\b/.test(address);

export async function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  // The checkout stays. Where the app has ended meanwhile, nobody waits for the answer any more.
  if (isFromPaypal(path)) return initial ? "/" : null;
  try {
    return (initial && (await getInitialURL())) || path;
  } catch (error) {
    Datadog.addError("[redirectSystemPath] Failed to redirect system path", {
      path: withoutQuery(path),
      initial,
      error,
    });
    return path;
  }
}
