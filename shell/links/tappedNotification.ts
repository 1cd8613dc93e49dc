import { Analytics } from "@tarvik/analytics/analytics";
import { AppInteractionEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import type { TappedNotification } from "../services/notifications";
import { toInAppPath, withoutQuery } from "./inAppPath";

let lastHandled: unknown;

/**
 * Tells whether a tap was handled before. The system reports it again after a restart, and to every
 * listener.
 */
async function isHandled(identifier: unknown) {
  if (!identifier) return false;
  if (identifier === lastHandled) return true;
  lastHandled = identifier;
  if (identifier === (await Persistency.getItem(PersistencyKeys.OPENED_NOTIFICATION))) return true;
  // If this can't be stored, the page only opens twice.
  await Persistency.setItem(PersistencyKeys.OPENED_NOTIFICATION, String(identifier)).catch(
    () => {},
  );
  return false;
}

/** Returns the page that a tapped notification leads to, only once for each tap. */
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
