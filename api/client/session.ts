import { logout } from "@tarvik/auth/logout";
import {
  type AuthToken,
  inMemoryAuthToken,
  isTokenExpired,
  removeAuthToken,
  setAuthToken,
} from "@tarvik/auth/authToken";
import { Datadog } from "@tarvik/datadog/datadog";

import { ClientError, type OutgoingRequest } from "./graphQLClient";
import { type RequestStep, withHeaders } from "./requestSteps";

interface Options {
  /** Answers nothing when the back end gives no new token. */
  refreshToken: (refreshToken: string) => Promise<AuthToken | null | undefined>;
  domain: string | null;
}

const bearer = (token: AuthToken) => `Bearer ${token.accessToken}`;

/** Signs the request, with a fresh token when the held one has expired. */
export const authMiddleware =
  (options: Options): RequestStep =>
  async (request) => {
    let token = inMemoryAuthToken;
    const isRefresh = request.operationName === "RefreshToken";
    if (token?.refreshToken && isTokenExpired(token) && !isRefresh) {
      token = await renewOnce(token, options);
    }
    return token?.accessToken ? withHeaders(request, { authorization: bearer(token) }) : request;
  };

/** The request is worth another try: the session is not what it was when it was refused. */
type Recovery = (error: unknown, request: OutgoingRequest) => Promise<boolean>;

/**
 * "unauthorized" may mean that the session has ended or that one reservation is somebody
 * else's. Only the refresh token can tell: when it is refused too, the session is over.
 */
export const recoverSession =
  (options: Options): Recovery =>
  async (error, { operationName, headers: { authorization } }) => {
    if (!isUnauthorized(error) || !authorization || operationName === "RefreshToken") return false;
    const token = inMemoryAuthToken;
    if (token && authorization === bearer(token)) {
      if (token === provenToken) return false;
      if (!token.refreshToken) {
        endSession(options.domain);
        return true;
      }
      try {
        await renewOnce(token, options);
      } catch {
        // No connection, no verdict: the next refusal asks again.
        return false;
      }
      provenToken = inMemoryAuthToken;
    }
    // Never under another person's name.
    return lastRenewal?.from === authorization && lastRenewal.to === inMemoryAuthToken;
  };

function isUnauthorized(error: unknown) {
  return (
    error instanceof ClientError &&
    Boolean(error.response.errors?.some(({ message }) => message === "unauthorized"))
  );
}

// Came from a refresh that an "unauthorized" caused: refusals of this one are about the request.
let provenToken: AuthToken | undefined;

let lastRenewal: { from: string; to: AuthToken | undefined } | undefined;

let renewal: { of: AuthToken; result: Promise<AuthToken | undefined> } | undefined;

/** A refresh token may work only once, so all requests that need a new token share one refresh. */
function renewOnce(token: AuthToken, options: Options): Promise<AuthToken | undefined> {
  if (renewal?.of === token) return renewal.result;
  const started = { of: token, result: renew(token, options) };
  renewal = started;
  const forget = () => {
    if (renewal === started) renewal = undefined;
  };
  started.result.then(forget, forget);
  return started.result;
}

/** Answers the session's new token, nothing when it is over; rejects without a verdict. */
async function renew(token: AuthToken, { refreshToken, domain }: Options) {
  const renewed = await refreshToken(token.refreshToken!).catch((error: unknown) => {
    if (error instanceof ClientError && error.response.errors?.length) return null;
    throw error;
  });
  // A logout or another sign-in in the meantime stands.
  if (inMemoryAuthToken !== token) return undefined;
  lastRenewal = { from: bearer(token), to: renewed ?? undefined };
  if (!renewed) {
    endSession(domain);
    return undefined;
  }
  // In force at once; a failed write only costs a sign-in after the next start.
  await setAuthToken(renewed, domain).catch((error) => Datadog.addError(error));
  return inMemoryAuthToken === renewed ? renewed : undefined;
}

function endSession(domain: string | null) {
  const report = (error: unknown) => Datadog.addError(error);
  logout().catch(report);
  // Before the sign-in provider is there, logging out does nothing.
  removeAuthToken(domain).catch(report);
}
