export interface QueryError {
  message: string;
  response?: { errors?: readonly { message: string }[] | null };
}

export function isQueryError(value: unknown): value is QueryError {
  return (
    value instanceof Error || (typeof value === "object" && value !== null && "response" in value)
  );
}

/** Whether the error is the back end's answer. If not, nobody knows what became of the request. */
export const isAnswered = (error: unknown) =>
  isQueryError(error) && Boolean(error.response?.errors?.length);

/** Returns the back end's code, such as "store_not_found", if it sent one. */
export function getQueryErrorMessage(error: QueryError) {
  return error.response?.errors?.[0]?.message ?? error.message;
}
