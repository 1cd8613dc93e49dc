import type { OutgoingRequest } from "../client/graphQLClient";
import { type RequestStep, withHeaders } from "../client/requestSteps";
import { getNoncesToSend } from "./nonceStore";

interface NamedReservation {
  reservationId?: string;
  id?: string;
}

/** The id of the reservation that a request is about, or an empty text. */
export function namedReservation(variables: OutgoingRequest["variables"]) {
  const { reservationId, id } = (variables?.input ?? variables ?? {}) as NamedReservation;
  return reservationId ?? id ?? "";
}

/** Proves to the back end which reservations this device may open without a sign-in. */
export const addReservationNonceHeader = (): RequestStep => async (request) => {
  const nonces = await getNoncesToSend();
  const nonce = nonces.get(namedReservation(request.variables));
  return withHeaders(request, {
    ...(nonce && { "x-tarvik-reservation-nonce": nonce }),
    "x-tarvik-reservation-nonces": JSON.stringify(Object.fromEntries(nonces)),
  });
};
