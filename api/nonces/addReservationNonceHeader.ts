import { type RequestStep, withHeaders } from "../client/requestSteps";
import { getNoncesToSend } from "./nonceStore";

interface NamedReservation {
  reservationId?: string;
  id?: string;
}

/** Proves to the back end which reservations were made from here. */
export const addReservationNonceHeader = (): RequestStep => async (request) => {
  const { reservationId, id } = (request.variables?.input ??
    request.variables ??
    {}) as NamedReservation;
  const nonces = await getNoncesToSend();
  const nonce = nonces.get(reservationId ?? id ?? "");
  return withHeaders(request, {
    ...(nonce && { "x-tarvik-reservation-nonce": nonce }),
    "x-tarvik-reservation-nonces": JSON.stringify(Object.fromEntries(nonces)),
  });
};
