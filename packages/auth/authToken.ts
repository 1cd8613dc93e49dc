import { Datadog } from "@tarvik/datadog/datadog";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

export interface AuthToken {
  /** A JSON web token. */
  accessToken: string;
  refreshToken: string | null;
  /** The access token's end, in seconds since the epoch. */
  expiry: number;
}

/** The token that requests are signed with; absent while signed out. */
export let inMemoryAuthToken: AuthToken | undefined;

const key = PersistencyKeys.AUTH_TOKEN_KEY;

export async function getAuthToken(): Promise<AuthToken | null> {
  const text = await Persistency.getCookie(key);
  return text ? JSON.parse(text) : null;
}

/** In force at once; resolves when it is stored. */
export async function setAuthToken(token: AuthToken, domain?: string | null) {
  const { accessToken, refreshToken, expiry } = token;
  inMemoryAuthToken = token;
  await Persistency.setCookie({
    key,
    value: JSON.stringify({ accessToken, refreshToken, expiry }),
    // A refresh token outlives the access token: the next request renews both.
    expires: refreshToken || !expiry ? undefined : { toMillis: () => expiry * 1000 },
    domain,
    path: "/",
  });
}

export async function removeAuthToken(domain?: string | null) {
  inMemoryAuthToken = undefined;
  await Persistency.removeCookie({ key, domain, path: "/" });
}

export function isTokenExpired({ expiry }: AuthToken) {
  return Date.now() > expiry * 1000;
}

export async function initInMemoryAuthToken() {
  try {
    const token = await getAuthToken();
    if (token?.accessToken) inMemoryAuthToken ??= token;
  } catch (error) {
    Datadog.logger.error("[@tarvik/auth]: Error reading token from persistency", { error });
  }
}
