import * as SplashScreen from "expo-splash-screen";

import { Firebase } from "@tarvik/auth/firebase";
import { Config } from "@tarvik/config/config";
import { Intercom } from "@tarvik/intercom/intercom";
import { configureSkewProtection } from "@tarvik/rn-app/configureSkewProtection";
import { loadFonts } from "@tarvik/theme/loadFonts";

import { attempt } from "./attempt";
import { handleLinks } from "./links/attributionLinks";
import { askAgainForCode } from "./services/askAgainForCode";
import { showNotifications } from "./services/notifications";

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
