export interface FoundLink {
  /** The in-app path that the link asks for. Anybody can make a link: check it before opening. */
  deep_link_value: string;
  /** A customer id, to be taken over as the anonymous id. */
  cuid?: string;
  scheme?: string;
  host?: string;
}

/** What the app needs of the attribution service. */
export interface AttributionSdk {
  registerDomains: (domains: string[]) => Promise<void>;
  onFoundLink: (callback: (link: FoundLink) => void) => void;
  /** Hands the push token over, by which the service notices that the app was removed. */
  forwardPushToken: () => Promise<void>;
}
