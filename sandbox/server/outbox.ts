import type { Backend, Message, Reservation } from "./types";

export function send(
  backend: Backend,
  message: Pick<Message, "kind" | "text" | "to"> & Partial<Message>,
): void {
  const at = backend.clock.date().toISOString();
  backend.outbox.unshift({ code: null, link: null, at, ...message });
}

/** Makes the link in mails that opens a booking. The nonce in it lets guests change theirs. */
export const reservationLink = (backend: Backend, { id, nonce }: Reservation) =>
  `${backend.appUrl}/s/confirmation/${id}?reservationNonce=${nonce}`;

/** Asks for a review. The token in the mail lets its reader tip without signing in. */
export function askForReview(backend: Backend, reservation: Reservation): void {
  const to = reservation.confirmationEmailSentTo;
  const { id: reservationId, reviewToken: token, store } = reservation;
  if (!to || !token) return;
  const stars = new URLSearchParams({ reservationId, rating: "5", source: "email", token });
  const text = `How was it at ${store.nickname}?`;
  send(backend, { to, kind: "review", text, link: `${backend.appUrl}/s/submit-review?${stars}` });
}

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
