import type { FirebaseConfig } from "@tarvik/config/types";
import { Datadog } from "@tarvik/datadog/datadog";

import { cloudSignIn } from "./sdk";

let isSetUp = false;

/** Signs in with a Google or Apple account. Builds without a key never start the service. */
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
