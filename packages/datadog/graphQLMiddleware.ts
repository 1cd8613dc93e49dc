import { cleanDataForLogging } from "./cleanDataForLogging";
import { Datadog } from "./datadog";

interface GraphQLRequest {
  operationName?: string;
  variables?: unknown;
  url?: unknown;
}

interface GraphQLReply {
  data?: unknown;
  errors?: readonly { message: string; path?: readonly (string | number)[] }[];
}

/** Logs a request and hands it on unchanged. */
export async function datadogGraphQLRequestMiddleware<Request extends GraphQLRequest>(
  request: Request,
): Promise<Request> {
  const { operationName, variables, url } = request;
  Datadog.logger.info(
    `Sending GraphQL request: ${operationName}`,
    cleanDataForLogging({ data: { variables, url } }),
  );
  return request;
}

/** Logs a reply. The query cache reports failed requests, so an error object is left out here. */
export function datadogGraphQLResponseMiddleware(reply: GraphQLReply | Error) {
  if (reply instanceof Error) return;
  if (reply.errors) {
    for (const { message, path } of reply.errors) {
      Datadog.logger.error(`[GraphQL error]: Message: ${message}, Path: ${path}`);
    }
  } else if (reply.data) {
    const data = reply.data as Record<string, unknown>;
    // Nobody waits for this, but people wait for the reply.
    setTimeout(() =>
      Datadog.logger.info(`Received GraphQL response for ${Object.keys(data).join(",")}`, {
        responseData: cleanDataForLogging({ data, maxArrayLength: 5 }),
      }),
    );
  }
}
