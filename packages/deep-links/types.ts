export interface FoundLink {
  /** The in-app path that the link asks for. Anybody can make a link: check it before opening. */
  deep_link_value: string;
  /** The id of a customer. The app uses it as its own anonymous id from then on. */
  cuid?: string;
  scheme?: string;
  host?: string;
}

/** What the app needs of the attribution service. */
export interface AttributionSdk {
  registerDomains: (domains: string[]) => Promise<void>;
  onFoundLink: (callback: (link: FoundLink) => void) => void;
  /**
   * Gives the service the token for push messages, with which it notices that the app was removed.
   */
  forwardPushToken: () => Promise<void>;
}
