/*
 * Plays the tablet at a store's counter, where staff find a booking, prove the customer and move
 * the bags. Nothing is remembered between requests: every form carries the id or code along in
 * hidden fields, and find looks the booking up anew. Finding and checking the PIN only read and go
 * through counterPage. The last form posts to serveAtCounter, which checks the proof again before
 * it changes the booking.
 */
import { bagPicturesOf } from "../../server/bagPictures";
import { Refusal } from "../../server/refusal";
import { checkIn, checkOut } from "../../server/reservations";
import type { BagPicture, Backend, Reservation } from "../../server/types";
import { escape, page } from "./layout";

/** What the staff have scanned or typed. */
export type CounterRequest = { id?: string; pin?: string; code?: string; action?: string };

const frame = (title: string, body: string) => page(null, "Counter", `<h1>${title}</h1>${body}`);

/** The page on the tablet at a store's counter. The customer's QR code leads here. */
export function counterPage(backend: Backend, request: CounterRequest): string {
  const reservation = find(backend, request);
  if (!reservation) {
    // Tells a failed search from a first visit, on which neither an id nor a code was given.
    const isLost = request.id || request.code;
    return frame(
      "Counter",
      `<p class="lead">${isLost ? "There is no such booking." : "Scan a code, or type it."}</p>
<form class="card row"><input name="code" aria-label="Booking code" placeholder="Booking code"
autocapitalize="characters" required><button>Find</button></form>`,
    );
  }
  const { reservationCode, store, bags, contact, checkInDate, checkOutDate } = reservation;
  // The actual times replace the planned ones as soon as the bags have come in or gone out.
  const facts = [
    ["Booking", reservationCode],
    ["Customer", `${contact.firstName} ${contact.lastName}`],
    [store.type === "Locker" ? "Doors" : "Bags", String(bags)],
    ["From", timeOf(reservation.checkedInAt ?? checkInDate)],
    ["Until", timeOf(reservation.checkedOutAt ?? checkOutDate)],
  ];
  return frame(
    escape(store.name),
    `<section class="card"><dl>${facts
      .map(([name = "", fact = ""]) => `<dt>${name}</dt><dd>${escape(fact)}</dd>`)
      .join(
        "",
      )}</dl>${bagPicturesOf(backend, reservation).map(pictureOf).join("")}${nextStep(reservation, request)}</section>`,
  );
}

/** Takes the bags in, or hands them out. The PIN proves that this is the right customer. */
export function serveAtCounter(backend: Backend, request: CounterRequest): void {
  const reservation = find(backend, request);
  if (!reservation) throw new Refusal("reservation_not_found");
  if (!isProven(reservation, request)) throw new Refusal("wrong_pin");
  if (request.action === "take") checkIn(backend, reservation);
  if (request.action === "return") checkOut(backend, reservation);
}

/**
 * Whether this is the right customer. The barcode for parcel shops contains no PIN, so there the
 * booking's code is enough.
 */
const isProven = ({ pin, reservationCode }: Reservation, request: CounterRequest) =>
  request.pin ? request.pin === pin : request.code === reservationCode;

/**
 * An id takes precedence, and an unknown one does not fall back on the code. Codes are found by
 * going through all bookings, as the map is keyed by id.
 */
const find = (backend: Backend, { id, code }: CounterRequest) =>
  id
    ? backend.reservations.get(id)
    : [...backend.reservations.values()].find(({ reservationCode }) => reservationCode === code);

const pictureOf = ({ externalId }: BagPicture) =>
  `<img alt="The customer’s bags" src="/pictures/${externalId}/-/scale_crop/128x128/center/">`;

/**
 * Cuts the text without converting time zones: "2030-05-01T09:30:00" becomes "2030-05-01 09:30".
 */
const timeOf = (date: string) => date.slice(0, 16).replace("T", " ");

function nextStep(reservation: Reservation, request: CounterRequest): string {
  // The order of these checks matters. A cancelled booking with bags still inside passes the first
  // one and gets as far as the button for handing them back, while one that never came in, or is
  // already out, ends with its status.
  const { status, checkedInAt, checkedOutAt } = reservation;
  // Customers get their bags back even if the booking was cancelled meanwhile.
  if (status !== "CONFIRMED" && (!checkedInAt || checkedOutAt))
    return `<p class="row"><b role="status">This booking is ${status.toLowerCase().replace("_", " ")}.</b></p>`;
  if (checkedOutAt) return `<p class="row"><b role="status">The bags are back.</b></p>`;
  const known = Object.entries({ id: request.id, code: request.code }).map(([name, value]) =>
    value ? `<input type="hidden" name="${name}" value="${escape(value)}">` : "",
  );
  // This form has no method, so the browser sends it as a GET and the same page opens again with
  // the PIN filled in.
  if (!isProven(reservation, request))
    return `<form class="row">${known.join("")}<input name="pin" inputmode="numeric"
aria-label="PIN" placeholder="PIN" required><button>Check</button>
${request.pin ? '<b role="alert">This is not the booking’s PIN.</b>' : ""}</form>`;
  // These names must stay the ones that serveAtCounter compares with, as it does nothing for
  // others.
  const [action, text] = checkedInAt
    ? ["return", "Hand the bags back"]
    : ["take", "Take the bags in"];
  return `<form class="row" method="post">${known.join("")}
<input type="hidden" name="pin" value="${escape(request.pin ?? "")}">
${checkedInAt ? '<b role="status">The bags are in the store.</b>' : ""}
<button class="button main" name="action" value="${action}">${text}</button></form>`;
}
