import { loseRequest } from "@tarvik/utils/getQueryErrorMessage";

import { readOperation, type Given, type TypedDocument } from "./typedDocument";

export type Headers = Record<string, string>;

export interface OutgoingRequest {
  url: string;
  operationName: string | undefined;
  kind?: "query" | "mutation";
  variables: Record<string, unknown> | undefined;
  /** Names are in lower case. */
  headers: Headers;
}

export interface GraphQLError {
  message: string;
  path?: readonly (string | number)[];
}

export interface Reply {
  status: number;
  data?: unknown;
  errors?: readonly GraphQLError[];
  /**
   * The time of the answer by the back end's clock. Most browsers hide this header from the app.
   */
  date?: string | null;
}

/**
 * The back end replied, but not with success. Holds nothing of the request: errors are sent to
 * monitoring, and requests contain codes and contact data.
 */
export class ClientError extends Error {
  name = "ClientError";
  response: Pick<Reply, "status" | "errors">;

  constructor({ status, errors }: Reply) {
    super(errors?.[0]?.message ?? `The server answered with status ${status}`);
    this.response = { status, errors };
  }
}

interface Options {
  url: string;
  requestMiddleware: (request: OutgoingRequest) => Promise<OutgoingRequest>;
  responseMiddleware: (reply: Reply | Error) => void;
  /** Returns whether to send a failed request once more. */
  recover: (error: unknown, request: OutgoingRequest) => Promise<boolean>;
}

export interface GraphQLClient {
  request: <Data, Variables>(
    document: TypedDocument<Data, Variables>,
    variables: Given<Variables>,
    headers?: Headers,
  ) => Promise<Data>;
}

// On a dying connection, a request may never get an answer. A query gives up early, because it can
// simply be sent again. A mutation waits longer: after it gives up, nobody knows whether the change
// was made.
const TIMEOUTS = { query: 10_000, mutation: 30_000 };

/**
 * The current time limit of queries, which grows after a timeout. On a slow line, asking again with
 * the same limit would throw away each answer just before it arrives.
 */
let queryLimit = TIMEOUTS.query;

export function createGraphQLClient(options: Options): GraphQLClient {
  const { url, requestMiddleware, responseMiddleware, recover } = options;

  return {
    async request<Data, Variables>(
      document: TypedDocument<Data, Variables>,
      given: Given<Variables>,
      headers: Headers = {},
    ) {
      const variables = (given ?? undefined) as OutgoingRequest["variables"];
      const { name: operationName, kind } = readOperation(document);
      let request: OutgoingRequest;
      const send = async () => {
        request = { url, operationName, kind, variables, headers };
        try {
          request = await requestMiddleware(request);
          const body = { query: document, variables, operationName };
          const reply = await post(request, body, kind === "query" ? queryLimit : TIMEOUTS[kind]);
          responseMiddleware(reply);
          return reply.data as Data;
        } catch (error) {
          responseMiddleware(error as Error);
          throw error;
        }
      };
      return send().catch(async (error) => {
        if (await recover(error, request)) return send();
        throw error;
      });
    },
  };
}

async function post(
  { url, headers }: OutgoingRequest,
  body: object,
  limit: number,
): Promise<Reply> {
  const timeout = new AbortController();
  const startedAt = Date.now();
  const timer = setTimeout(() => {
    timeout.abort();
    // When several queries time out together, raise the limit only once.
    if (limit === queryLimit) queryLimit = Math.min(limit + TIMEOUTS.query, TIMEOUTS.mutation);
  }, limit);
  try {
    const response = await fetch(url, {
      method: "POST",
      headers: { "content-type": "application/json", accept: "application/json", ...headers },
      body: JSON.stringify(body),
      signal: timeout.signal,
    }).catch(loseRequest);
    if (Date.now() - startedAt < TIMEOUTS.query / 2) queryLimit = TIMEOUTS.query;
    const reply: Reply = {
      ...parseBody(await response.text().catch(loseRequest)),
      status: response.status,
      // If the phone slept before it read the answer, this date is old, and the phone's clock would
      // wrongly seem to be ahead.
      date: Date.now() - startedAt < TIMEOUTS.mutation ? response.headers.get("date") : null,
    };
    if (!response.ok || reply.errors?.length || !reply.data) throw new ClientError(reply);
    return reply;
  } finally {
    clearTimeout(timer);
  }
}

/** The answer may not be JSON: a proxy or a hotel's Wi-Fi may send a web page instead. */
function parseBody(text: string): Pick<Reply, "data" | "errors"> {
  try {
    const { data, errors } = JSON.parse(text);
    return { data, errors: Array.isArray(errors) ? errors : undefined };
  } catch {
    return {};
  }
}
