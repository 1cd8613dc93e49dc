import { addNotificationResponseReceivedListener } from "expo-notifications";

import { Analytics } from "@tarvik/analytics/analytics";
import { useAnonymousId } from "@tarvik/analytics/anonymousId";
import { AppInteractionEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import {
  forwardAndroidDeviceTokenForUninstalls,
  initializeDeepLinkListener,
  setupDeepLinkDomains,
} from "@tarvik/deep-links/deepLinks";
import { isHeaderText } from "@tarvik/utils/isHeaderText";

// This must come before the first listener. Otherwise, the service ignores our short links.
void setupDeepLinkDomains();

/**
 * Calls `listener` with the address of each attribution link and each notification that is opened.
 */
export function subscribe(listener: (url: string) => void) {
  initializeDeepLinkListener(({ cuid, scheme, host, deep_link_value: value }) => {
    if (cuid && isHeaderText(cuid)) useAnonymousId.getState().setAnonymousId(cuid);
    listener(`${scheme}://${host}${value ?? ""}`);
  });
  void forwardAndroidDeviceTokenForUninstalls();

  const taps = addNotificationResponseReceivedListener(({ notification }) => {
    const { url, knock_workflow_id: workflowId } = notification.request.content.data ?? {};
    Analytics.track(AppInteractionEvents.PushNotificationOpened, {
      knock_workflow_id: workflowId,
      url,
      foreground: true,
    });
    const context = { workflowId, notification };
    if (!url) void Datadog.addAction("Sent push notification with no url", context);
    else if (typeof url === "string") listener(url);
    else void Datadog.addError("Sent push notification with invalid url", context);
  });
  return () => taps.remove();
}
