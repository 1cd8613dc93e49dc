import { getAnonymousId } from "@tarvik/analytics/anonymousId";
import { Config } from "@tarvik/config/config";
import { getAppVersionHeaderValue } from "@tarvik/config/nativeVersion";
import {
  datadogGraphQLRequestMiddleware,
  datadogGraphQLResponseMiddleware,
} from "@tarvik/datadog/graphQLMiddleware";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";

import { RefreshTokenDocument } from "../generated/documents";
import { addReservationNonceHeader } from "../nonces/addReservationNonceHeader";
import { toAuthToken } from "../toAuthToken";
import { makeGetSdk } from "./getSdk";
import { createGraphQLClient, type GraphQLClient, type OutgoingRequest } from "./graphQLClient";
import {
  addAppSpecificHeaders,
  addFeatureFlagHeaders,
  addOperationNameToSearchParams,
  addSegmentIdHeaders,
} from "./requestSteps";
import { authMiddleware, recoverSession } from "./session";

const getRefreshSdk = makeGetSdk({ RefreshToken: RefreshTokenDocument });

export function createTarvikClient(): GraphQLClient {
  return createGraphQLClient({
    url: Config.apis.tarvik,
    requestMiddleware,
    responseMiddleware: datadogGraphQLResponseMiddleware,
    recover: recoverSession({ refreshToken, domain: Config.cookieDomain }),
  });
}

async function refreshToken(held: string) {
  const sdk = getRefreshSdk(createTarvikClient());
  const { refreshToken: reply } = await sdk.RefreshToken({ input: { refreshToken: held } });
  return toAuthToken(reply?.data);
}

async function requestMiddleware(request: OutgoingRequest) {
  const isKiosk = useKioskStore.getState().enabled;
  const anonymousId = getAnonymousId();
  const steps = [
    addOperationNameToSearchParams(),
    authMiddleware({ refreshToken, domain: Config.cookieDomain }),
    addReservationNonceHeader(),
    addAppSpecificHeaders({
      platform: process.env.EXPO_OS === "web" ? "web" : "android",
      version: getAppVersionHeaderValue(Config.id),
      appName: isKiosk ? "kiosk" : "customer",
    }),
    addFeatureFlagHeaders(anonymousId),
    addSegmentIdHeaders(anonymousId),
    datadogGraphQLRequestMiddleware,
  ];
  let outgoing = request;
  for (const step of steps) outgoing = await step(outgoing);
  return outgoing;
}
