import { ClientError, type GraphQLError } from "./graphQLClient";

const NAME = "(the |your )?((refresh|access|auth) )?(token|jwt|session|grant|credentials)";
const END = "(invalid|expired|revoked|unknown|not found|not valid|no longer valid|already used)";

/**
 * Back ends have many words for a session that is over: "invalid_refresh_token", "Token has
 * expired". Whole messages are compared, as faults may name a token, too: "Token service timed out".
 */
const SESSION_IS_OVER = new RegExp(
  `^(${END} ${NAME}|${NAME}( is| was| has| has been)? ${END}|unauthori[sz]ed|unauthenticated|` +
    `not (authenticated|logged in|signed in)|user not found|no account for user)$`,
);

const speaksOfSession = ({ message }: GraphQLError) =>
  SESSION_IS_OVER.test(
    message
      .replace(/([a-z])([A-Z])/g, "$1 $2")
      .toLowerCase()
      .replace(/[^a-z]+/g, " ")
      .trim(),
  );

/**
 * Whether a request was refused to this caller. Gateways say so with a status only. They also do
 * that with 403, but so do firewalls, which know nothing of sessions.
 */
export const isUnauthorized = (error: unknown): error is ClientError =>
  error instanceof ClientError &&
  (error.response.status === 401 ||
    Boolean(error.response.errors?.some(({ message }) => message === "unauthorized")));

/** Whether the answer to a token refresh says that there is no session to renew. */
export const isSessionOver = (error: unknown) =>
  isUnauthorized(error) ||
  (error instanceof ClientError && Boolean(error.response.errors?.some(speaksOfSession)));
