/** What the back-end client throws when a reply came and was not a success. */
export interface ServerError extends Error {
  response: { status: number; errors?: readonly { message: string }[] };
}

/**
 * Recognises the error by its fields. This package can't import the client, which itself uses this
 * package.
 */
export function isServerError(error: unknown): error is ServerError {
  return (
    error instanceof Error &&
    "response" in error &&
    typeof (error.response as ServerError["response"] | undefined)?.status === "number"
  );
}

export function isForbidden(error: unknown): error is ServerError {
  return isServerError(error) && error.response.status === 403;
}
