import type { Backend, Message, Reservation } from "./types";

export function send(
  backend: Backend,
  message: Pick<Message, "kind" | "text" | "to"> & Partial<Message>,
): void {
  const at = backend.clock.date().toISOString();
  backend.outbox.unshift({ code: null, link: null, at, ...message });
}

/** Opens the booking for whoever holds the mail: the nonce is the guest's key to it. */
export const reservationLink = (backend: Backend, { id, nonce }: Reservation) =>
  `${backend.appUrl}/s/confirmation/${id}?reservationNonce=${nonce}`;

export function sendConfirmation(backend: Backend, reservation: Reservation): void {
  const to = reservation.confirmationEmailSentTo;
  if (!to) return;
  const { store, reservationCode } = reservation;
  send(backend, {
    to,
    kind: "confirmation",
    text: `Your booking ${reservationCode} at ${store.nickname} is confirmed.`,
    link: reservationLink(backend, reservation),
  });
}
