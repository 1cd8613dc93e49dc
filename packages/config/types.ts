import type { LocaleMap } from "@tarvik/i18n/locales";

export interface PaymentConfig {
  stripePublishableKey: string;
  /** Connected accounts by the charge's currency. */
  stripeConnectedAccountId?: Record<string, string>;
  appleMerchantIdentifier: string;
  braintreeTokenizationKey: string;
  merchantName: string;
  env: "dev" | "prod";
}

export interface DatadogConfig {
  clientToken: string;
  applicationId: string;
  service: string;
  env: string;
  enabled: boolean;
  version?: string;
  tracingOrigins?: string[];
  /** Per cent of sessions. */
  sampleRate?: number;
  /** Per cent of sampled sessions. */
  sessionReplaySampleRate?: number;
}

export interface SegmentConfig {
  writeKey: string;
  debug: boolean;
  logger: boolean;
  cdnURL?: string;
  proxy?: string;
}

export interface FirebaseConfig {
  appName: string;
  appConfig: {
    apiKey: string;
    authDomain: string;
    databaseURL: string;
    projectId: string;
    storageBucket: string;
    messagingSenderId: string;
    appId: string;
  };
  authConfig: { webClientId: string };
}

/** Keys are empty when a build sets none: the service behind an empty key is never called. */
export interface AppConfig {
  id: "DEFAULT" | "PREVIEW" | "PRODUCTION";
  devMode: boolean;
  /** What the developer screen's shortcut binds a tablet to; set in the preview environment. */
  testStoreId?: string;
  domain: string;
  cookieDomain: string | null;
  /** Who has a verified address there is staff. */
  staffEmailDomain: string;
  prLinks: string;
  commitSha: string | undefined;
  appBuild: { projectId: string };
  googleMaps: {
    key: string;
    /** Base of the place and geocoding web services, without "/maps/api". */
    url: string;
    /** Style of map pictures. */
    mapId: string;
    /** Picture of the pins on map pictures. */
    markerIcon: string;
  };
  /** Web map tiles, with {z}, {x} and {y}; without an address the map has no background. */
  mapTiles: { url: string; attribution: string };
  /** Stands in for the card-payment service where its SDK can't run; absent when the real one is used. */
  cardService: { url: string | undefined };
  apis: { tarvik: string };
  /** Branded addresses that open the app, or the web app where it isn't installed. */
  shortLinks: { url: string };
  apps: { customer: string; marketing: string; partner: string; packages: string };
  payment: PaymentConfig;
  intercom: { appId: string; apiKey: string };
  /** Shown to who needs help where no messenger is set; without both, nobody is offered any. */
  supportEmail: string;
  /** Names of the pages that the operator serves beside the app: see `hasOwnPage`. */
  ownPages: readonly string[];
  /** Ids of the support messenger's articles; without one its help centre opens. */
  helpArticles: { sharedBooking: string };
  datadog: DatadogConfig;
  segment: SegmentConfig;
  sendbird: {
    appId: string;
    /** Servers to use in place of the service's own. */
    customApiHost?: string;
    customWebSocketHost?: string;
  };
  configCat: { key: string; flagOverrides?: Record<string, string | number | boolean> };
  reserveWithGoogle: { partnerId: number; conversionEndpoint: string };
  /** Base address of the CDN that serves pictures by their ids. */
  pictures: { url: string };
  /** The file CDN; `url` takes its uploads. Outside "prod" nothing is sent. */
  uploadcare: { publicKey: string; env: "dev" | "prod"; mockedFileUuid: string; url: string };
  pusher: {
    appKey: string;
    cluster: string;
    /** A server to use in place of the service's own. */
    url?: string;
  };
  locales: LocaleMap;
  firebase: FirebaseConfig;
  featureFlags: {
    sdkKey: string;
    isAutoExposureTrackingEnabled: boolean;
    /** The variants in force where no key is set. */
    variants?: Record<string, string>;
    /** Own proxies of the service's two endpoints. */
    serverUrl?: string;
    flagsServerUrl?: string;
  };
  /** Outside pages on which reviews are written: hosts, and what they call this app there. */
  reviewPages: {
    gmbHost: string;
    trustpilotDomain: string;
    appStoreHost: string;
    playStoreHost: string;
    companyDomain: string;
    appStoreId: string;
    androidId: string;
  };
  /** Whom links to the site belong to on social networks; empty ones are left out. */
  socialNetworks: { facebookAppId: string; twitterAccount: string };
  /** Makes the next booking cheaper after a stay; without a code nothing is offered. */
  bookAgainCoupon: string;
  /** Where a store's card reader stands, for the card service: by the store's currency. */
  stripeTerminalLocations: { USD: string; EUR: string };
  /** Six digits that lead staff into a tablet's settings; without them nobody gets there. */
  kioskAccessCode: string;
}
