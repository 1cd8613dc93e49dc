import { DAY_MS } from "@tarvik/utils/dateTime";

import type { Reservation } from "../reservation";

type Store = NonNullable<Reservation["store"]>;

/**
 * Whether a date is near the pick-up, or near today for customers who are late. The opening hours
 * of other days aren't needed.
 */
function isSoon(date: string | null | undefined, checkOutDate: string | null | undefined) {
  const day = Date.parse(date ?? "");
  const end = Math.max(Date.parse(checkOutDate ?? "") || 0, Date.now());
  return day > Date.now() - 2 * DAY_MS && day < end + 7 * DAY_MS;
}

/** Leaves out empty fields, of which replies have many. To their readers, missing means empty. */
const withoutEmpty = <Value>(value: Value): Value =>
  JSON.parse(
    JSON.stringify(value, (_, each: unknown) =>
      each === null || (Array.isArray(each) && each.length === 0) ? undefined : each,
    ),
  );

function toKeptStore(store: Store, checkOutDate: Reservation["checkOutDate"]) {
  const { city, openingHourExceptions } = store;
  return {
    id: store.id,
    name: store.name,
    type: store.type,
    checkInMethod: store.checkInMethod,
    dopuTimeout: store.dopuTimeout,
    address: store.address,
    coordinates: store.coordinates,
    directions: store.directions,
    openingHours: store.openingHours,
    openingHourExceptions: openingHourExceptions?.filter((each) =>
      isSoon(each?.startDate, checkOutDate),
    ),
    acceptsDirectPayments: store.acceptsDirectPayments,
    city: city && {
      name: city.name,
      timezone: city.timezone,
      holidays: city.holidays?.filter((holiday) => isSoon(holiday?.date, checkOutDate)),
    },
  };
}

/**
 * Picks what leads customers to their bags without a network. A protected entry only has room for
 * about 2000 letters. Personal data is left out, and so are payments, unless they are due at the
 * counter.
 */
export function toKeptBooking(reservation: Reservation): Reservation {
  const kept = {
    id: reservation.id,
    userId: reservation.userId,
    status: reservation.status,
    reservationCode: reservation.reservationCode,
    pin: reservation.pin,
    customQrCode: reservation.customQrCode,
    checkInDate: reservation.checkInDate,
    checkOutDate: reservation.checkOutDate,
    checkedInAt: reservation.checkedInAt,
    checkedOutAt: reservation.checkedOutAt,
    checkInSource: reservation.checkInSource,
    checkInMethod: reservation.checkInMethod,
    bags: reservation.bags,
    products: reservation.products?.map((each) => ({ type: each?.type, quantity: each?.quantity })),
    lockers: reservation.lockers,
    currency: reservation.currency,
    payments: reservation.payments
      ?.filter((each) => each?.paymentProvider === "store" && each.status === "pending")
      .map((each) => ({ paymentProvider: "store", status: "pending", amount: each?.amount })),
    store: reservation.store && toKeptStore(reservation.store, reservation.checkOutDate),
  };
  return withoutEmpty(kept) as Reservation;
}
