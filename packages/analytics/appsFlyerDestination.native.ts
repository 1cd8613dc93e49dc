import {
  DestinationPlugin,
  type IdentifyEventType,
  type SegmentAPISettings,
  type TrackEventType,
} from "@segment/analytics-react-native";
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

  override async track(event: TrackEventType) {
    const { revenue, currency, ...others } = forHearer("AppsFlyer", "event", event.properties);
    const sale = revenue === undefined ? {} : { af_revenue: revenue, af_currency: currency };
    await appsFlyer.logEvent(event.event, { ...others, ...sale });
    return event;
  }
}
