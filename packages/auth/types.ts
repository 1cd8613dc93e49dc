import type { FirebaseConfig } from "@tarvik/config/types";

export interface CloudCredential {
  user: { getIdToken: () => Promise<string> };
}

/** Signs in through an identity provider. If that is cancelled or fails, the promise rejects. */
export interface CloudSignIn {
  setup: (config: FirebaseConfig) => Promise<void>;
  signInWithGoogle: () => Promise<CloudCredential>;
  signInWithApple: () => Promise<CloudCredential>;
  signOut: () => Promise<void>;
}

/** The same app in other tabs of the browser. All tabs share what it stores. */
export interface OtherTabs {
  /**
   * Calls back when another tab has written or removed the entry. Returns a function that stops
   * this.
   */
  onChange: (key: string, listener: () => void) => () => void;
  /** Runs the step while no other tab runs one of the same name. */
  takeTurns: <Result>(name: string, step: () => Promise<Result>) => Promise<Result>;
  /** Reloads the page, so that nothing stays of what it showed. */
  startAnew: () => void;
}
