import type { AuthToken } from "@tarvik/auth/authToken";

import type { LoginResponseFragment } from "./generated/types";

/** Reads the token from the reply to a sign-in or a refresh. Returns null if there is none. */
export function toAuthToken(data: LoginResponseFragment | null | undefined): AuthToken | null {
  if (!data?.accessToken) return null;
  const { accessToken, refreshToken = null, expiry } = data;
  return { accessToken, refreshToken, expiry: expiry ?? 0 };
}
