import { DateTime } from "luxon";

import { judgeStay, type Store } from "../world";
import { cancelReservation } from "./changes";
import { reservationLink } from "./outbox";
import { itemsBooked, toText } from "./pricing";
import { Refusal } from "./refusal";
import { checkIn, checkOut, confirmPayment, goOn, placeReservation } from "./reservations";
import type { Backend, Reservation } from "./types";

type Sample = {
  about: string;
  isAt: (store: Store) => boolean;
  /** The number of locker doors, 2 if absent. */
  doors?: number;
  /** The customer has yet to pay at the counter. */
  isUnpaid?: boolean;
  /** Whether the link contains the token that lets its reader tip, like the one in the mail. */
  canTip?: boolean;
  /** Whether the booking was placed but never paid or confirmed. */
  isOpen?: boolean;
  then?: (backend: Backend, reservation: Reservation) => void;
};

const isCounter = ({ type, checkInMethod }: Store) =>
  checkInMethod === "MANUAL" && type !== "The UPS Store";
const isLocker = ({ type }: Store) => type === "Locker";
const opensByCode = ({ checkInMethod }: Store) => checkInMethod === "LOCKER_CUSTOMER";
const opensByPress = ({ checkInMethod }: Store) => checkInMethod === "LOCKER_APP";
const isAuto = ({ type, checkInMethod }: Store) =>
  checkInMethod === "AUTO" && type !== "The UPS Store";

/** Lets the bags be handed in and picked up. */
const stay = (backend: Backend, reservation: Reservation) => {
  checkIn(backend, reservation);
  checkOut(backend, reservation);
};
const become =
  (status: Reservation["status"]): Sample["then"] =>
  (_, reservation) =>
    void (reservation.status = status);

const makeFree: Sample["then"] = (_, reservation) =>
  void Object.assign(reservation, { amount: 0, subTotal: 0, serviceFee: 0, payments: [] });

/** A sample for each state that a booking's page can show. */
export const SAMPLES = {
  "drop-off": { about: "To hand in, with QR code and PIN", isAt: isCounter },
  "pick-up": { about: "Handed in, to pick up", isAt: isCounter, then: checkIn },
  "to-write-to": {
    about: "At a store that answers messages",
    isAt: (store) => isCounter(store) && store.chatEnabled && !store.locale.startsWith("en"),
  },
  ups: { about: "At a parcel shop, with a barcode", isAt: ({ type }) => type === "The UPS Store" },
  auto: { about: "At a store that scans nothing", isAt: isAuto },
  "auto-pick-up": { about: "There, handed in", isAt: isAuto, then: checkIn },
  "auto-by-clock": {
    about: "There, checked in by the clock alone",
    isAt: isAuto,
    then: (backend, reservation) => checkIn(backend, reservation, "AUTO"),
  },
  free: { about: "That cost nothing, as for a hotel's guests", isAt: isCounter, then: makeFree },
  "pay-at-store": {
    about: "To pay at the counter",
    isAt: (store) => isCounter(store) && store.acceptsDirectPayments,
    isUnpaid: true,
  },
  lockers: { about: "Two locker doors, both empty", isAt: opensByCode },
  locker: { about: "One locker door, empty", isAt: opensByCode, doors: 1 },
  "lockers-untimed": {
    about: "Two locker doors without a time limit",
    isAt: (store) => opensByCode(store) && store.dopuTimeout === null,
  },
  "lockers-app": { about: "Two doors that open by a press, both empty", isAt: opensByPress },
  "lockers-app-taken": {
    about: "Two doors that open by a press, with bags",
    isAt: opensByPress,
    then: checkIn,
  },
  "lockers-taken": { about: "Two locker doors with bags", isAt: opensByCode, then: checkIn },
  "far-away": {
    about: "In another time zone",
    isAt: (store) => isCounter(store) && /^(Asia|Australia)\//.test(store.city.timezone),
  },
  processing: { about: "Still processing", isAt: isCounter, isOpen: true },
  failed: { about: "Failed", isAt: isCounter, isOpen: true, then: become("FAILED") },
  "no-show": { about: "No-show", isAt: isCounter, then: become("NO_SHOW") },
  "cancellation-requested": {
    about: "Cancellation requested",
    isAt: isCounter,
    then: (backend, reservation) => {
      cancelReservation(backend, reservation, "CHANGE_OF_PLANS");
      reservation.status = "CANCELLATION_REQUESTED";
    },
  },
  cancelled: {
    about: "Cancelled",
    isAt: isCounter,
    then: (backend, reservation) =>
      cancelReservation(backend, reservation, "CHANGE_OF_PLANS", "REFUND_SAME_PAYMENT_METHOD"),
  },
  completed: { about: "Picked up", isAt: isCounter, then: stay },
  "to-review": {
    about: "Picked up, to review and tip in euros",
    isAt: (store) => isCounter(store) && store.tips && store.city.currency === "EUR",
    canTip: true,
    then: stay,
  },
  "to-review-yen": {
    about: "The same in yen",
    isAt: (store) => isCounter(store) && store.tips && store.city.currency === "JPY",
    canTip: true,
    then: stay,
  },
  "to-review-no-tips": {
    about: "At a store that takes no tips",
    isAt: (store) => isCounter(store) && !store.tips,
    canTip: true,
    then: stay,
  },
  "to-review-free": {
    about: "A stay that cost nothing",
    isAt: (store) => isCounter(store) && store.tips && store.city.currency === "JPY",
    canTip: true,
    then(backend, reservation) {
      stay(backend, reservation);
      makeFree(backend, reservation);
    },
  },
  "lockers-completed": { about: "Picked up from lockers", isAt: isLocker, then: stay },
} satisfies Record<string, Sample>;

export type SampleName = keyof typeof SAMPLES;

/**
 * Makes a new booking of this kind, for the account with the given address, or else for a guest.
 * The link opens it with the nonce.
 */
export function addSample(backend: Backend, name: string, email?: string | null) {
  if (!Object.hasOwn(SAMPLES, name)) throw new Refusal("There is no such sample.");
  const sample: Sample = SAMPLES[name as SampleName];
  const { store, ...times } = findStay(backend, sample);
  const account = email
    ? [...backend.accounts.values()].find((each) => each.email === email)
    : null;
  if (!account && email) throw new Refusal("user_not_found");
  const caller = {
    account: account ?? null,
    nonce: null,
    nonces: {},
    platform: "android",
    appName: "customer",
  };
  const [product] = store.products;
  const { reservation, stripeIntentSecret } = placeReservation(backend, caller, {
    ...times,
    storeId: store.id,
    bags: 2,
    ...(isLocker(store) &&
      product && { products: [{ type: product.type, quantity: sample.doors ?? 2 }] }),
    ...(sample.isUnpaid && { paymentReceiver: "STORE" }),
    ...(!account && {
      guest: {
        email: `sample-${backend.random.text(6)}@tarvik.example`,
        firstName: "Ada",
        lastName: "Quill",
      },
    }),
  });
  if (!sample.isOpen) {
    if (stripeIntentSecret)
      confirmPayment(backend, {
        clientSecret: stripeIntentSecret,
        paymentMethodId: "pm_card_visa",
      });
    reservation.isSettled = true;
    reservation.readsLeft = 0;
    goOn(backend, reservation);
  }
  sample.then?.(backend, reservation);
  const { id, nonce, reviewToken } = reservation;
  const link = reservationLink(backend, reservation);
  return { id, nonce, link: sample.canTip ? `${link}&token=${reviewToken}` : link };
}

/** Finds the next four hours that a suitable store accepts. */
function findStay(backend: Backend, { isAt }: Sample) {
  const { world, clock } = backend;
  const stores = world.stores.filter(isAt);
  for (let hours = 1; hours <= 72; hours += 1) {
    for (const store of stores) {
      const start = DateTime.fromMillis(clock.now(), { zone: store.city.timezone })
        .startOf("hour")
        .plus({ hours });
      const end = start.plus({ hours: 4 });
      const times = { checkIn: toText(start), checkOut: toText(end) };
      const booked = itemsBooked(backend, store.id, start, end);
      if (judgeStay(store, { ...times, items: 2, booked, now: clock.date() }) === null)
        return { store, ...times };
    }
  }
  throw new Refusal("No store takes such a booking in the next days.");
}
