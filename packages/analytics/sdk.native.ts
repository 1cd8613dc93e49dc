import {
  createClient,
  Plugin,
  PluginType,
  type JsonMap,
  type SegmentEvent,
  type UserTraits,
} from "@segment/analytics-react-native";
import { AdvertisingIdPlugin } from "@segment/analytics-react-native-plugin-advertising-id";
import { AmplitudeSessionPlugin } from "@segment/analytics-react-native-plugin-amplitude-session";

import { AppsFlyerDestination } from "./appsFlyerDestination.native";
import { FirebaseDestination } from "./firebaseDestination.native";
import type { CreateEventClient } from "./types";

/**
 * Puts the app's anonymous id on every event. After its set-up, the service's client restores an id
 * of its own, and would use that one.
 */
class AppIdentity extends Plugin {
  override type = PluginType.before;

  constructor(public anonymousId: string | undefined) {
    super();
  }

  override execute(event: SegmentEvent) {
    return this.anonymousId ? { ...event, anonymousId: this.anonymousId } : event;
  }
}

class LoggerIntegration extends Plugin {
  override type = PluginType.before;

  override execute(event: SegmentEvent) {
    console.info(event.type, event);
    return event;
  }
}

export const createEventClient: CreateEventClient = (settings) => {
  const advertising = new AdvertisingIdPlugin();
  const client = createClient({
    writeKey: settings.writeKey,
    debug: settings.debug,
    trackAppLifecycleEvents: settings.trackAppLifecycleEvents,
    trackDeepLinks: settings.trackDeepLinks,
    collectDeviceId: settings.collectDeviceId,
    // This makes the client complete both addresses below. It adds the key to the second one.
    useSegmentEndpoints: true,
    proxy: settings.proxy,
    cdnProxy: settings.cdnURL && `${settings.cdnURL}/v1`,
    errorHandler() {
      // Phones without Google's services have no such id. The plug-in would wait for it for ever, and
      // hold back all events.
      advertising.advertisingId ??= null;
    },
  });

  const identity = new AppIdentity(settings.anonymousId);
  client.add({ plugin: identity });
  if (settings.logger) client.add({ plugin: new LoggerIntegration() });
  client.add({ plugin: new AmplitudeSessionPlugin() });
  client.add({ plugin: advertising });
  settings.nativeIntegrations?.forEach((plugin) => client.add({ plugin }));
  client.add({ plugin: new FirebaseDestination() });
  client.add({ plugin: new AppsFlyerDestination() });

  return {
    track: (name, properties) => void client.track(name, properties as JsonMap),
    screen: (name, properties) => void client.screen(name, properties as JsonMap),
    identify: (userId, traits) => client.identify(userId, traits as UserTraits),
    reset: () => client.reset(false),
    getAnonymousId: async () => identity.anonymousId ?? client.userInfo.get().anonymousId,
    setAnonymousId: async (id) => {
      identity.anonymousId = id;
    },
  };
};
