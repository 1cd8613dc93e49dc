import { Analytics } from "@tarvik/analytics/analytics";
import { AppInteractionEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import { HANDLED_NOTIFICATION_KEY } from "@tarvik/rn-app/launchUrl";
import { Persistency } from "@tarvik/storage/persistency";

import type { TappedNotification } from "../services/notifications";
import { toInAppPath, withoutQuery } from "./inAppPath";

let lastHandled: unknown;

/** The system reports a tap again after a restart, and to everybody who listens. */
async function isHandled(identifier: unknown) {
  if (!identifier) return false;
  if (identifier === lastHandled) return true;
  lastHandled = identifier;
  if (identifier === (await Persistency.getItem(HANDLED_NOTIFICATION_KEY))) return true;
  // A full disk costs no more than a page that opens twice.
  await Persistency.setItem(HANDLED_NOTIFICATION_KEY, String(identifier)).catch(() => {});
  return false;
}

/** The page that a tapped notification leads to, once for each tap. */
export async function followNotification(
  { identifier, url, knock_workflow_id: workflowId }: TappedNotification,
  { foreground }: { foreground: boolean },
) {
  if (await isHandled(identifier)) return undefined;
  Analytics.track(AppInteractionEvents.PushNotificationOpened, {
    knock_workflow_id: workflowId,
    url: url && withoutQuery(url),
    foreground,
  });
  if (url === undefined) {
    Datadog.addAction("Sent push notification with no url", { workflowId });
    return undefined;
  }
  const path = toInAppPath(url);
  if (!path) Datadog.addError("Sent push notification with invalid url", { workflowId });
  return path;
}
