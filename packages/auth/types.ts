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
