import type { AuthToken } from "./authToken";
import { decodeTokenClaims } from "./decodeTokenClaims";

/** The sign-in that a link hands over; nothing when a part of it is malformed or out of date. */
export function readLinkToken({
  accessToken,
  refreshToken,
  expiry,
}: Record<string, unknown>): AuthToken | undefined {
  if (typeof accessToken !== "string" || !decodeTokenClaims(accessToken)) return undefined;
  if (refreshToken && typeof refreshToken !== "string") return undefined;
  if (!/^\d{1,15}$/.test(String(expiry)) || Number(expiry) * 1000 <= Date.now()) return undefined;
  return { accessToken, refreshToken: (refreshToken as string) || null, expiry: Number(expiry) };
}

/** Whose account a token opens, as far as it tells. */
export function getTokenOwner({ accessToken }: AuthToken): string | undefined {
  const subject = decodeTokenClaims(accessToken)?.sub;
  try {
    const { email } = JSON.parse(String(subject));
    return typeof email === "string" ? email : undefined;
  } catch {
    return undefined;
  }
}
