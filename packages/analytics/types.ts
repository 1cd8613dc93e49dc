import type { Plugin } from "@segment/analytics-react-native";

export type EventProperties = Record<string, unknown>;

export interface EventClientSettings {
  writeKey: string;
  debug: boolean;
  logger: boolean;
  anonymousId?: string;
  proxy?: string;
  cdnURL?: string;
  trackAppLifecycleEvents: boolean;
  trackDeepLinks: boolean;
  collectDeviceId: boolean;
  /** Run on phones, before events are handed on to other services. */
  nativeIntegrations?: Plugin[];
}

/** What the app needs of the event-collection service. */
export interface EventClient {
  track(name: string, properties?: EventProperties): void;
  screen(name: string, properties: EventProperties): void;
  /** Settles when the client has taken the event. */
  identify(userId: string | undefined, traits: EventProperties | undefined): Promise<void>;
  /** Forgets the identified user; the anonymous id stays. */
  reset(): Promise<void>;
  getAnonymousId(): Promise<string>;
  setAnonymousId(id: string): Promise<void>;
}

export type CreateEventClient = (settings: EventClientSettings) => EventClient;
