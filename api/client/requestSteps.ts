import type { Headers, OutgoingRequest } from "./graphQLClient";

/** Steps return a new request and leave the one they received untouched. */
export type RequestStep = (request: OutgoingRequest) => OutgoingRequest | Promise<OutgoingRequest>;

export function withHeaders(request: OutgoingRequest, headers: Headers): OutgoingRequest {
  return { ...request, headers: { ...request.headers, ...headers } };
}

const addHeaders =
  (headers: Headers): RequestStep =>
  (request) =>
    withHeaders(request, headers);

export const addOperationNameToSearchParams = (): RequestStep => (request) => {
  if (!request.operationName) return request;
  const url = new URL(request.url);
  url.searchParams.append("operationName", request.operationName);
  return { ...request, url: url.toString() };
};

export const addAppSpecificHeaders = (app: {
  platform: string;
  version: string;
  appName: string;
}) =>
  addHeaders({
    "x-tarvik-platform": app.platform,
    "x-tarvik-app-version": app.version,
    "x-tarvik-app-name": app.appName,
  });

export const addFeatureFlagHeaders = (anonymousId: string) =>
  addHeaders({ "x-tarvik-feature-flag-user-id": anonymousId });

export const addSegmentIdHeaders = (anonymousId: string) =>
  addHeaders({ "x-tarvik-segment-anonymous-id": anonymousId });

/**
 * For people with several accounts: says which one the client acts for. The app's own client
 * doesn't.
 */
export const addAccountIdHeader = (accountId: string) =>
  addHeaders({ "x-tarvik-account": accountId });
