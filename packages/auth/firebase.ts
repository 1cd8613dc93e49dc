import type { FirebaseConfig } from "@tarvik/config/types";
import { Datadog } from "@tarvik/datadog/datadog";

import { cloudSignIn } from "./sdk";

let isSetUp = false;

/** Sign-in with an account elsewhere. Never called out to without keys. */
export const Firebase = {
  setup(config: FirebaseConfig) {
    if (!config.appConfig.apiKey) return;
    isSetUp = true;
    cloudSignIn.setup(config).catch((error) => Datadog.addError(error));
  },
  signInWithGoogle: () => cloudSignIn.signInWithGoogle(),
  signInWithApple: () => cloudSignIn.signInWithApple(),
  async signOut() {
    if (isSetUp) await cloudSignIn.signOut();
  },
};
