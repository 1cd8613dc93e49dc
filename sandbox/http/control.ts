import { resetBackend, setSwitches, type BackendOptions } from "../server/backend";
import { Refusal } from "../server/refusal";
import { checkIn, checkOut } from "../server/reservations";
import type { Backend, Reservation, Switches } from "../server/types";
import type { Mishap } from "./mishaps";
import type { Realtime } from "./realtime";

const BOOKING_FIELDS = [
  "status",
  "checkInDate",
  "checkOutDate",
  "checkedInAt",
  "checkedOutAt",
  "checkInSource",
  "customQrCode",
  "cancellationReason",
  "lockers",
  "needsReview",
  "payments",
] as const satisfies readonly (keyof Reservation)[];

/** The body of `POST /control`. Each field that is present is carried out. */
export type ControlRequest = Partial<Switches> & {
  /** Resets all data, before anything else in the request is carried out. */
  reset?: boolean;
  /** Makes a coming request fail. */
  mishap?: Mishap;
  clearMishaps?: boolean;
  /** Makes all access tokens invalid that were issued so far. */
  expireTokens?: boolean;
  /** Makes all refresh tokens invalid, too, so that the next refresh signs the app out. */
  revokeRefreshTokens?: boolean;
  /** Reservation ids. */
  checkIn?: string;
  checkOut?: string;
  /** Sets fields of a booking, even if the back end's own rules would not allow it. */
  booking?: { id: string } & Partial<Pick<Reservation, (typeof BOOKING_FIELDS)[number]>>;
  /** "cut" ends the open connections. "refuse" also refuses new ones. */
  realtime?: "cut" | "on" | "refuse";
  /**
   * Sets the clock to an ISO time, or to the present if this is null. With a reset, everything
   * starts at that time.
   */
  clock?: string | null;
  advanceMinutes?: number;
};

export type ControlState = {
  now: string;
  switches: Switches;
  mishaps: Mishap[];
  /** How many connections listen to changes of bookings. */
  listeners: number;
  reservations: (Pick<
    Reservation,
    "checkedInAt" | "checkedOutAt" | "id" | "reservationCode" | "status"
  > & { store: string; customer: string | null })[];
};

const SWITCH_NAMES = {
  keepProcessing: "boolean",
  processingReads: "number",
  confirmAfterMs: "number",
  declineNextCard: "string",
  keepRefusedOpen: "boolean",
  keepUnpaidBooking: "boolean",
  declineNextPaypal: "string",
  failNextBooking: "string",
  slowQuotesMs: "number",
  tokenLifetimeSeconds: "number",
  reader: "string",
  readerBattery: "number",
  lockerDoors: "string",
  loseReaderAnswer: "boolean",
  shopAnswers: "string",
  loseChatAnswer: "boolean",
} satisfies Record<keyof Switches, string>;

const OTHER_NAMES = new Set([
  "reset",
  "mishap",
  "clearMishaps",
  "expireTokens",
  "revokeRefreshTokens",
  "checkIn",
  "checkOut",
  "booking",
  "realtime",
  "clock",
  "advanceMinutes",
]);

export function applyControl(
  backend: Backend,
  options: BackendOptions,
  mishaps: Mishap[],
  request: ControlRequest,
  realtime: Realtime,
): void {
  // Refuse misspelt switches. They would do nothing, and a test might pass because of that.
  for (const name of Object.keys(request))
    if (!OTHER_NAMES.has(name) && !Object.hasOwn(SWITCH_NAMES, name))
      throw new Refusal(`There is no switch "${name}".`);
  const switches: Record<string, unknown> = {};
  for (const [name, type] of Object.entries(SWITCH_NAMES)) {
    const value = request[name as keyof Switches];
    if (value === undefined) continue;
    if (typeof value !== type && !(type === "string" && value === null))
      throw new Refusal(`"${name}" takes a ${type}.`);
    switches[name] = value || (type === "string" ? null : value);
  }
  const instant = request.clock == null ? Date.now() : Date.parse(request.clock);
  if (Number.isNaN(instant)) throw new Refusal('"clock" takes an ISO time.');
  const find = (id: string) => {
    const reservation = backend.reservations.get(id);
    if (!reservation) throw new Refusal("reservation_not_found");
    return reservation;
  };

  if (request.reset) {
    resetBackend(backend, options, instant);
    realtime.accept(true);
    mishaps.length = 0;
  }
  if (request.clearMishaps) mishaps.length = 0;
  if (request.mishap) mishaps.push({ ...request.mishap });
  if (request.expireTokens || request.revokeRefreshTokens) backend.tokenGeneration.access += 1;
  if (request.revokeRefreshTokens) backend.tokenGeneration.refresh += 1;
  if (request.clock !== undefined) backend.clock.set(instant);
  if (request.advanceMinutes) backend.clock.advance(request.advanceMinutes * 60_000);
  if (request.realtime) realtime.accept(request.realtime !== "refuse");
  if (request.realtime && request.realtime !== "on") realtime.cut();
  if (request.booking) setBooking(backend, find(request.booking.id), request.booking);
  if (request.checkIn) checkIn(backend, find(request.checkIn));
  if (request.checkOut) checkOut(backend, find(request.checkOut));
  setSwitches(backend, switches);
}

function setBooking(
  backend: Backend,
  reservation: Reservation,
  { id, ...fields }: object & { id: string },
) {
  for (const name of Object.keys(fields))
    if (!BOOKING_FIELDS.some((field) => field === name))
      throw new Refusal(`A booking's "${name}" can't be set.`);
  Object.assign(reservation, fields);
  backend.onChange(id);
}

export function controlState(
  backend: Backend,
  mishaps: Mishap[],
  realtime: Realtime,
): ControlState {
  const newest = [...backend.reservations.values()]
    .sort((a, b) => b.insertedAt.localeCompare(a.insertedAt))
    .slice(0, 30);
  return {
    now: backend.clock.date().toISOString(),
    switches: backend.switches,
    mishaps,
    listeners: realtime.countListeners(),
    reservations: newest.map((reservation) => {
      const { id, reservationCode, status, checkedInAt, checkedOutAt, store, contact } =
        reservation;
      return {
        id,
        reservationCode,
        status,
        checkedInAt,
        checkedOutAt,
        store: `${store.nickname}, ${store.city.name}`,
        customer: contact.email,
      };
    }),
  };
}
