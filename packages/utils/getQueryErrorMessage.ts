export interface QueryError {
  message: string;
  response?: { errors?: readonly { message: string }[] | null };
}

export function isQueryError(value: unknown): value is QueryError {
  return (
    value instanceof Error || (typeof value === "object" && value !== null && "response" in value)
  );
}

/** The back end's own code when it sent one, such as "store_not_found". */
export function getQueryErrorMessage(error: QueryError) {
  return error.response?.errors?.[0]?.message ?? error.message;
}
