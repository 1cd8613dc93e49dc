export enum Visibility {
  GONE = "GONE",
  VISIBLE = "VISIBLE",
}

export interface MessengerConfig {
  appId: string;
  /** The phone app's key; without it the messenger's own side is never started. */
  apiKey?: string;
  hide_default_launcher?: boolean;
  /** Absent: every event is recorded. */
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
  /** The callback hears whether the messenger's window is showing. */
  onWindowChange: (callback: (isOpen: boolean) => void) => void;
  /** Only a stand-in tells what it is asked to do. */
  log?: (operation: string, ...details: unknown[]) => void;
}
