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
    // The native half outlives a restart of the scripts, and refuses a second app of that name.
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
    // Else the next person would be signed in as this one without being asked.
    await GoogleSignin.signOut();
  },
};
