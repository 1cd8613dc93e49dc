import { getApps, initializeApp } from "@react-native-firebase/app";
import {
  getAuth,
  GoogleAuthProvider,
  signInWithCredential,
  signOut,
} from "@react-native-firebase/auth";
import { GoogleSignin } from "@react-native-google-signin/google-signin";

import type { CloudSignIn } from "./types";

let app: ReturnType<typeof initializeApp> | undefined;

async function requireAuth() {
  if (!app) throw new Error("[@tarvik/auth]: Cloud sign-in is not set up");
  return getAuth(await app);
}

export const cloudSignIn: CloudSignIn = {
  async setup({ appName, appConfig, authConfig }) {
    GoogleSignin.configure({ webClientId: authConfig.webClientId });
    // If only the JavaScript has restarted, the native app still exists, and making it again would
    // fail.
    const running = getApps().find(({ name }) => name === appName);
    app = running ? Promise.resolve(running) : initializeApp(appConfig, appName);
    await app;
  },

  async signInWithGoogle() {
    const auth = await requireAuth();
    await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true });
    const { data } = await GoogleSignin.signIn();
    if (!data) throw new Error("canceled");
    return signInWithCredential(auth, GoogleAuthProvider.credential(data.idToken));
  },

  async signInWithApple() {
    throw new Error("[@tarvik/auth]: Apple offers its sign-in on its own devices only");
  },

  async signOut() {
    const auth = await requireAuth();
    if (auth.currentUser) await signOut(auth);
    // Otherwise the next sign-in would use this person's account without asking.
    await GoogleSignin.signOut();
  },
};
