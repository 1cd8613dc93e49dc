import * as SplashScreen from "expo-splash-screen";

import { Firebase } from "@tarvik/auth/firebase";
import { Config } from "@tarvik/config/config";
import { EnvVars } from "@tarvik/config/envVars";
import { Intercom } from "@tarvik/intercom/intercom";
import { Persistency } from "@tarvik/storage/persistency";
import { loadFonts } from "@tarvik/theme/loadFonts";

import { attempt } from "./attempt";
import { handleLinks } from "./links/attributionLinks";
import { askAgainForCode } from "./services/askAgainForCode";
import { showNotifications } from "./services/notifications";

const DEPLOYMENT_COOKIE = "__vdpl";

/** Makes a browser load the rest of the app from the deployment that served the page. */
async function configureSkewProtection({ cookieDomain }: { cookieDomain: string | null }) {
  const domain = cookieDomain?.replace(/^\.?/, ".");
  const deploymentId = EnvVars.VERCEL_DEPLOYMENT_ID;
  if (EnvVars.VERCEL_SKEW_PROTECTION_ENABLED === "1" && deploymentId) {
    await Persistency.setCookie({ key: DEPLOYMENT_COOKIE, value: deploymentId, domain });
  } else {
    await Persistency.removeCookie({ key: DEPLOYMENT_COOKIE, domain });
  }
}

/** Sets up what the first screen relies on, without waiting for any of it. */
export function setUp() {
  void attempt(askAgainForCode);
  void attempt(handleLinks);
  void attempt(() => configureSkewProtection(Config));
  void attempt(() => Firebase.setup(Config.firebase));
  // This only stores the configuration, so that people can reach support even from an early crash
  // screen.
  void attempt(() => Intercom.setup(Config.intercom));
  void attempt(() => SplashScreen.preventAutoHideAsync());
  void attempt(() => loadFonts({ enableTextStyleOverrides: true }));
  void attempt(showNotifications);
}
