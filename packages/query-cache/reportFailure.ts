import type { Mutation, Query, QueryKey } from "@tanstack/react-query";
import { cleanDataForLogging } from "@tarvik/datadog/cleanDataForLogging";
import { Datadog } from "@tarvik/datadog/datadog";
import { getQueryErrorMessage } from "@tarvik/utils/getQueryErrorMessage";

import { isForbidden, isServerError } from "./clientError";

interface Report {
  kind: "Query" | "Mutation";
  error: unknown;
  cacheKey: QueryKey | undefined;
  meta: Record<string, unknown> | undefined;
  /** Further data of the request. */
  request?: Record<string, unknown>;
}

export function reportQueryFailure(error: unknown, query: Query<unknown, unknown, unknown>) {
  report({ kind: "Query", error, cacheKey: query.queryKey, meta: query.meta });
}

export function reportMutationFailure(
  error: unknown,
  variables: unknown,
  context: unknown,
  mutation: Mutation<unknown, unknown, unknown>,
) {
  const { mutationKey, meta } = mutation.options;
  report({ kind: "Mutation", error, cacheKey: mutationKey, meta, request: { variables, context } });
}

function report({ kind, error, cacheKey, meta, request }: Report) {
  // Don't report requests without a reply: they tell nothing about the back end.
  if (!isServerError(error)) return;

  const prefix = `[GraphQL ${kind} ClientError]`;
  const details = cleanDataForLogging({ data: { error: { ...error }, cacheKey, ...request } });

  if (isForbidden(error)) {
    Datadog.addError(
      Object.assign(error, {
        dd_fingerprint: `graph-${kind.toLowerCase()}-client-error-403-forbidden`,
        message: `${prefix} 403 Forbidden`,
      }),
      details,
    );
    return;
  }

  const code = getQueryErrorMessage(error);
  const message = [prefix, cacheKey?.[0], code].filter(Boolean).join(" ");
  if (isExpected(code, meta?.ignoredErrorCodes)) Datadog.logger.warn(message, details);
  else Datadog.addError(message, details);
}

function isExpected(code: string, ignoredErrorCodes: unknown) {
  if (!Array.isArray(ignoredErrorCodes)) return false;
  return ignoredErrorCodes.some((ignored: string | RegExp) =>
    typeof ignored === "string" ? ignored === code : code.search(ignored) >= 0,
  );
}
