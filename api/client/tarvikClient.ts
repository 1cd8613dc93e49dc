import { getAnonymousId } from "@tarvik/analytics/anonymousId";
import type { AuthToken } from "@tarvik/auth/authToken";
import { Config } from "@tarvik/config/config";
import { getAppVersionHeaderValue } from "@tarvik/config/nativeVersion";
import {
  datadogGraphQLRequestMiddleware,
  datadogGraphQLResponseMiddleware,
} from "@tarvik/datadog/graphQLMiddleware";
import { checkClock } from "@tarvik/clock/backEndTime";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";

import { RefreshTokenDocument } from "../generated/documents";
import { addReservationNonceHeader } from "../nonces/addReservationNonceHeader";
import { forgetRefusedNonce } from "../nonces/forgetRefusedNonce";
import { toAuthToken } from "../toAuthToken";
import { makeGetSdk } from "./getSdk";
import { createGraphQLClient, type GraphQLClient, type OutgoingRequest } from "./graphQLClient";
import {
  addAppSpecificHeaders,
  addFeatureFlagHeaders,
  addOperationNameToSearchParams,
  addSegmentIdHeaders,
  type RequestStep,
} from "./requestSteps";
import { authMiddleware, type Recovery, recoverSession, signWith } from "./session";

const getRefreshSdk = makeGetSdk({ RefreshToken: RefreshTokenDocument });

/** Sends requests in the name of whoever is signed in. */
export function createTarvikClient(): GraphQLClient {
  const session = { refreshToken, domain: Config.cookieDomain };
  return createClient(authMiddleware(session), recoverSession(session));
}

/** Sends requests in the name of a token's owner, or of nobody, no matter who is signed in. */
export function createClientFor(token?: AuthToken): GraphQLClient {
  return createClient(token ? signWith(token) : (request) => request, async () => false);
}

function createClient(sign: RequestStep, recover: Recovery) {
  return createGraphQLClient({
    url: Config.apis.tarvik,
    requestMiddleware: (request) => prepare(request, sign),
    responseMiddleware(reply) {
      datadogGraphQLResponseMiddleware(reply);
      if ("date" in reply) checkClock(reply.date);
    },
    async recover(error, request) {
      const isWorthAnotherTry = await recover(error, request);
      if (!isWorthAnotherTry) await forgetRefusedNonce(error, request);
      return isWorthAnotherTry;
    },
  });
}

async function refreshToken(held: string) {
  const sdk = getRefreshSdk(createTarvikClient());
  const { refreshToken: reply } = await sdk.RefreshToken({ input: { refreshToken: held } });
  return toAuthToken(reply?.data);
}

async function prepare(request: OutgoingRequest, sign: RequestStep) {
  const isKiosk = useKioskStore.getState().enabled;
  const anonymousId = getAnonymousId();
  const steps = [
    addOperationNameToSearchParams(),
    sign,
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
