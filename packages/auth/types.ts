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
