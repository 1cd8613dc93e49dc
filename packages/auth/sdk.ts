import type { CloudSignIn } from "./types";

const encode = (value: object) => btoa(JSON.stringify(value)).replace(/=/g, "");

/** Signed by nobody: only a back end made for trying out accepts it. */
const identityToken = [
  encode({ alg: "none", typ: "JWT" }),
  encode({ email: "google.traveller@example.com", given_name: "Robin", family_name: "Traveller" }),
  "",
].join(".");

const signIn = async () => ({ user: { getIdToken: async () => identityToken } });

/** Signs in the same made-up traveller every time. */
export const cloudSignIn: CloudSignIn = {
  setup: async () => {},
  signInWithGoogle: signIn,
  signInWithApple: signIn,
  signOut: async () => {},
};
