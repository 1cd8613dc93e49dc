import { Datadog } from "@tarvik/datadog/datadog";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import { decodeTokenClaims } from "./decodeTokenClaims";

export interface AuthToken {
  /** A JSON web token. */
  accessToken: string;
  refreshToken: string | null;
  /** When the access token expires, in seconds since the epoch. */
  expiry: number;
}

/** The token that requests send. It is missing while nobody is signed in. */
export let inMemoryAuthToken: AuthToken | undefined;

const key = PersistencyKeys.AUTH_TOKEN_KEY;

export async function getAuthToken(): Promise<AuthToken | null> {
  const text = await Persistency.getCookie(key);
  return text ? JSON.parse(text) : null;
}

/** Requests use the token at once. The promise resolves when it is stored. */
export async function setAuthToken(token: AuthToken, domain?: string | null) {
  const { accessToken, refreshToken, expiry } = token;
  inMemoryAuthToken = token;
  await Persistency.setCookie({
    key,
    value: JSON.stringify({ accessToken, refreshToken, expiry }),
    // With a refresh token, keep the entry after the access token has expired: the next request
    // renews both.
    expires: refreshToken || !expiry ? undefined : { toMillis: () => expiry * 1000 },
    domain,
    path: "/",
  });
}

export async function removeAuthToken(domain?: string | null) {
  forgetAuthToken();
  await Persistency.removeCookie({ key, domain, path: "/" });
}

/** Forgets the token in memory only. The stored one may be another tab's by now. */
export function forgetAuthToken() {
  inMemoryAuthToken = undefined;
}

const isSame = (one: AuthToken, other: AuthToken) =>
  one.accessToken === other.accessToken && one.refreshToken === other.refreshToken;

type Access = Pick<AuthToken, "accessToken">;

/**
 * Reads a field of the token's subject, which describes the account. Throws if it can't be read.
 */
export function getTokenSubjectData({ accessToken }: Access, key: string): unknown {
  const claims = decodeTokenClaims(accessToken);
  if (!claims) throw new Error("[@tarvik/auth]: Malformed token");
  return claims.sub ? JSON.parse(String(claims.sub))[key] : undefined;
}

/**
 * Returns the account's id. Whole subjects can't be compared: they contain the e-mail address,
 * which may change.
 */
function ownerOf(token: Access): unknown {
  const subject = decodeTokenClaims(token.accessToken)?.sub;
  try {
    return getTokenSubjectData(token, "id") ?? subject;
  } catch {
    return subject;
  }
}

/** Whether two tokens open the same account. */
export function haveSameOwner(one: Access, other: Access) {
  const owner = ownerOf(one);
  return owner !== undefined && owner === ownerOf(other);
}

/**
 * Returns the latest token of the same account, and uses it from then on: another tab may have
 * renewed it. Returns nothing if the account was signed out.
 */
export async function findSuccessor(token: AuthToken): Promise<AuthToken | undefined> {
  const stored = await getAuthToken().catch(() => null);
  const latest = inMemoryAuthToken === token ? (stored ?? token) : inMemoryAuthToken;
  if (latest && isSame(latest, token)) return token;
  if (!latest || !haveSameOwner(latest, token)) return undefined;
  // If the device's storage is full, it still holds an older token.
  if (latest === stored && latest.expiry < token.expiry) return token;
  inMemoryAuthToken = latest;
  return latest;
}

export function isTokenExpired({ expiry }: AuthToken) {
  return Date.now() > expiry * 1000;
}

/** Uses the stored token, unless somebody has signed in already. */
export async function initInMemoryAuthToken() {
  try {
    const token = await getAuthToken();
    if (token?.accessToken) inMemoryAuthToken ??= token;
  } catch (error) {
    Datadog.logger.error("[@tarvik/auth]: Error reading token from persistency", { error });
  }
}
