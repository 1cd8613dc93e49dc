export enum Visibility {
  GONE = "GONE",
  VISIBLE = "VISIBLE",
}

export interface MessengerConfig {
  appId: string;
  /** The key of the phone app. Without it, the messenger is never started there. */
  apiKey?: string;
  /** Only browsers need it: a phone's build has it in its manifest. */
  region?: string;
  hide_default_launcher?: boolean;
  /** If absent, every event is recorded. */
  supportedEvents?: string[];
}

export interface MessengerUser {
  userId?: string;
  email?: string;
  name?: string;
  phone?: string;
  customAttributes?: Record<string, unknown>;
}

export type MessengerSpace = "HOME" | "HELP_CENTER" | "MESSAGES" | "TICKETS";

export type MessengerContent =
  | { type: "conversation" | "article" | "survey" | "carousel"; id: string }
  | { type: "collections"; ids: string[] };

export type MessengerView =
  { type: "space"; space: MessengerSpace } | { type: "composer"; text?: string } | MessengerContent;

/** What the app needs of the messenger service. */
export interface Messenger {
  login: (user: MessengerUser) => Promise<unknown>;
  loginUnidentified: () => Promise<unknown>;
  logout: () => Promise<unknown>;
  update: (user: MessengerUser) => Promise<unknown>;
  show: (view: MessengerView) => Promise<unknown>;
  hide: () => Promise<unknown>;
  setLauncherVisibility: (visibility: Visibility) => Promise<unknown>;
  sendPushToken: (token: string) => Promise<unknown>;
  logEvent: (name: string, metadata?: Record<string, unknown>) => Promise<unknown>;
  /** Calls back when the messenger's window opens or closes. */
  onWindowChange: (callback: (isOpen: boolean) => void) => void;
  /** Only the stand-in has this. It logs what the app asks it to do. */
  log?: (operation: string, ...details: unknown[]) => void;
}
