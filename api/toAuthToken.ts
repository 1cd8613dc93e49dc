import type { AuthToken } from "@tarvik/auth/authToken";

import type { LoginResponseFragment } from "./generated/types";

/** The token that a sign-in or a refresh answers with, if any. */
export function toAuthToken(data: LoginResponseFragment | null | undefined): AuthToken | null {
  if (!data?.accessToken) return null;
  const { accessToken, refreshToken = null, expiry } = data;
  return { accessToken, refreshToken, expiry: expiry ?? 0 };
}
