import {
  DestinationPlugin,
  type IdentifyEventType,
  type SegmentAPISettings,
  type TrackEventType,
} from "@segment/analytics-react-native";
import { nop } from "@tarvik/utils/nop";
import appsFlyer from "react-native-appsflyer";

import { forHearer } from "./hearers";

/**
 * Starts the attribution service with the key from the event service's settings. The service's own
 * plug-in can't be used: it notices opened links only if they are also recorded as events, with
 * their whole addresses.
 */
export class AppsFlyerDestination extends DestinationPlugin {
  override key = "AppsFlyer";
  private isStarted = false;

  override update(settings: SegmentAPISettings) {
    const own = settings.integrations[this.key] as { appsFlyerDevKey?: string } | undefined;
    if (this.isStarted || !own?.appsFlyerDevKey) return;
    this.isStarted = true;
    appsFlyer
      .initSdk({ devKey: own.appsFlyerDevKey, onDeepLinkListener: true })
      .catch((error: unknown) => {
        this.isStarted = false;
        this.analytics?.logger.warn("The attribution service did not start", error);
      });
  }

  override identify(event: IdentifyEventType) {
    if (event.userId) appsFlyer.setCustomerUserId(event.userId);
    return event;
  }

  override track(event: TrackEventType) {
    const { revenue, currency, ...others } = forHearer("AppsFlyer", "event", event.properties);
    const sale = revenue === undefined ? {} : { af_revenue: revenue, af_currency: currency };
    // Don't wait for the answer, which doesn't come while the app has no window. All other events
    // would wait as well, also those for other services.
    appsFlyer.logEvent(event.event, { ...others, ...sale }).catch(nop);
    return event;
  }
}
