import type { FirebaseConfig } from "@tarvik/config/types";

export interface CloudCredential {
  user: { getIdToken: () => Promise<string> };
}

/** Sign-in through an identity provider. A sign-in that is cancelled or fails rejects. */
export interface CloudSignIn {
  setup: (config: FirebaseConfig) => Promise<void>;
  signInWithGoogle: () => Promise<CloudCredential>;
  signInWithApple: () => Promise<CloudCredential>;
  signOut: () => Promise<void>;
}

/** The same app in other tabs of the browser, which share what it stores. */
export interface OtherTabs {
  /** Tells when another tab has written or removed an entry. Answers how to stop. */
  onChange: (key: string, listener: () => void) => () => void;
  /** Runs a step while no other tab runs one of that name. */
  takeTurns: <Result>(name: string, step: () => Promise<Result>) => Promise<Result>;
  /** Loads the page again, with nothing left of what it showed. */
  startAnew: () => void;
}
