import { Linking } from "react-native";

import { Analytics } from "@tarvik/analytics/analytics";
import { AppInteractionEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import { HANDLED_NOTIFICATION_KEY, SKIP_LAUNCH_URL_KEY } from "@tarvik/rn-app/launchUrl";
import { Persistency } from "@tarvik/storage/persistency";

import { readLastNotification } from "../services/notifications";
import { toInAppPath, withoutQuery } from "./inAppPath";

function report(scope: string, error: unknown) {
  Datadog.addError(`[${scope}] Failed to get initial URL`, { error, errorAsString: String(error) });
}

async function fromNotification() {
  const notification = await readLastNotification();
  if (!notification) return undefined;
  const { identifier, url, knock_workflow_id: workflowId } = notification;
  if (identifier) {
    if (identifier === (await Persistency.getItem(HANDLED_NOTIFICATION_KEY))) return undefined;
    await Persistency.setItem(HANDLED_NOTIFICATION_KEY, String(identifier));
  }
  Analytics.track(AppInteractionEvents.PushNotificationOpened, {
    knock_workflow_id: workflowId,
    url: url && withoutQuery(url),
    foreground: false,
  });
  if (url === undefined) {
    Datadog.addAction("Sent push notification with no url", { workflowId });
    return undefined;
  }
  const path = toInAppPath(url);
  if (!path) Datadog.addError("Sent push notification with invalid url", { workflowId });
  return path;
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
    return await fromNotification();
  } catch (error) {
    report("push-notifications", error);
    return undefined;
  }
}

/** PayPal's page leads back to the app by these; the payment that waits for them reads them itself. */
export const isFromPaypal = (address: string) => address.includes("://onetouch/v1/");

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
