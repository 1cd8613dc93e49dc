import {
  getAnalytics,
  logEvent,
  resetAnalyticsData,
  setUserId,
  setUserProperties,
} from "@react-native-firebase/analytics";
import {
  DestinationPlugin,
  type IdentifyEventType,
  type ScreenEventType,
  type TrackEventType,
} from "@segment/analytics-react-native";

import { forHearer } from "./hearers";
import type { EventProperties } from "./types";

/** The service's own names for the steps of a purchase; its reports are built on them. */
const COMMERCE_NAMES: Record<string, string> = {
  "Product Viewed": "view_item",
  "Payment Info Entered": "add_payment_info",
  "Order Completed": "purchase",
};

const COMMERCE_PROPERTIES: Record<string, string> = {
  order_id: "transaction_id",
  revenue: "value",
  product_id: "item_id",
};

/** The service takes names of at most 40 letters, digits and underscores. */
const toName = (text: string) => text.replace(/\W/g, "_").slice(0, 40);

/** Only plain values may be sent, under at most 40 characters. */
function toParameters(properties: EventProperties) {
  const parameters: Record<string, string | number> = {};
  for (const [key, value] of Object.entries(properties)) {
    const name = toName(COMMERCE_PROPERTIES[key] ?? key);
    if (typeof value === "number") parameters[name] = value;
    if (typeof value === "string") parameters[name] = value.slice(0, 100);
    if (typeof value === "boolean") parameters[name] = String(value);
  }
  return parameters;
}

export class FirebaseDestination extends DestinationPlugin {
  override key = "Firebase";

  override async identify(event: IdentifyEventType) {
    if (event.userId) await setUserId(getAnalytics(), event.userId);
    const traits = Object.entries(toParameters(forHearer("Firebase", "person", event.traits))).map(
      ([name, value]) => [name.slice(0, 24), String(value).slice(0, 36)],
    );
    await setUserProperties(getAnalytics(), Object.fromEntries(traits));
    return event;
  }

  override track(event: TrackEventType) {
    const name: string = COMMERCE_NAMES[event.event] ?? toName(event.event);
    logEvent(getAnalytics(), name, toParameters(forHearer("Firebase", "event", event.properties)));
    return event;
  }

  override screen(event: ScreenEventType) {
    logEvent(getAnalytics(), "screen_view", { screen_name: event.name, screen_class: event.name });
    return event;
  }

  async reset() {
    await resetAnalyticsData(getAnalytics());
  }
}
