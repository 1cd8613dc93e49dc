import type { CloudSignIn } from "./types";

const encode = (value: object) => btoa(JSON.stringify(value)).replace(/=/g, "");

/** This token has no signature, so only the sandbox accepts it. */
const identityToken = [
  encode({ alg: "none", typ: "JWT" }),
  encode({ email: "google.traveller@example.com", given_name: "Robin", family_name: "Traveller" }),
  "",
].join(".");

const signIn = async () => ({ user: { getIdToken: async () => identityToken } });

/** Always signs in the same made-up traveller. */
export const cloudSignIn: CloudSignIn = {
  setup: async () => {},
  signInWithGoogle: signIn,
  signInWithApple: signIn,
  signOut: async () => {},
};
