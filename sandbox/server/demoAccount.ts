import { DateTime } from "luxon";

import { judgeStay, type City } from "../world";
import { createAccount } from "./accounts";
import { cancelReservation } from "./changes";
import { grantCredits } from "./coupons";
import { toText } from "./pricing";
import { confirmPayment, checkIn, checkOut, goOn, placeReservation } from "./reservations";
import type { Account, Backend, Reservation } from "./types";

export const DEMO_EMAIL = "demo@tarvik.example";
export const DEMO_PHONE = "+12025550143";

const HOUR_MS = 3_600_000;

/** Adds a traveller who has bookings in several states, credits, a card, and a code for friends. */
export function addDemoAccount(backend: Backend): void {
  const account = createAccount(backend, {
    // The id is always the same, so that the app stays signed in after a restart.
    id: "user_demo",
    email: DEMO_EMAIL,
    emailVerified: true,
    phone: DEMO_PHONE,
    phoneVerified: true,
    firstName: "Robin",
    lastName: "Vale",
    allowsMarketing: true,
    cards: [{ id: "pm_demo_visa", brand: "visa", last4: "4242", outcome: "ok" }],
    coupons: ["LOYAL15"],
    referralCode: "ROBIN5",
  });
  grantCredits(backend, account, { amount: 1500, currency: "EUR", name: "Welcome" });
  grantCredits(backend, account, { amount: 1000, currency: "GBP", name: "Welcome" });
  for (const friend of ["Ada", "Luis"])
    grantCredits(backend, account, {
      amount: 500,
      currency: "USD",
      name: `${friend}'s first booking`,
      referral: true,
    });

  const [first, second = first, third = second] = backend.world.cities;
  if (!first || !second || !third) return;
  const past = book(backend, account, second, -20);
  if (past)
    backend.clock.during(Date.parse(past.checkInDate), () => {
      checkIn(backend, past);
      backend.clock.during(Date.parse(past.checkOutDate), () => checkOut(backend, past));
    });
  const cancelled = book(backend, account, third, -9);
  if (cancelled)
    backend.clock.during(Date.parse(cancelled.checkInDate) - 5 * HOUR_MS, () =>
      cancelReservation(backend, cancelled, "CHANGE_OF_PLANS", "REFUND_TO_CREDITS"),
    );
  book(backend, account, first, 3);
  backend.outbox.reverse().sort((a, b) => b.at.localeCompare(a.at));
}

/**
 * Books and pays two bags for one day, `inDays` from today. The booking is made on the day before,
 * or now if that is still to come.
 */
function book(backend: Backend, account: Account, city: City, inDays: number): Reservation | null {
  const { clock, world } = backend;
  const today = DateTime.fromMillis(clock.now(), { zone: city.timezone }).startOf("day");
  const start = today.plus({ days: inDays, hours: 10 });
  const stay = { checkIn: toText(start), checkOut: toText(start.plus({ hours: 7 })) };
  const placedAt = Math.min(clock.now(), start.minus({ days: 1 }).toMillis());
  return clock.during(placedAt, () => {
    const store = world.stores.find(
      (each) =>
        each.city === city &&
        each.type !== "Locker" &&
        (each.rating ?? 0) >= 4 &&
        judgeStay(each, { ...stay, items: 2, now: clock.date() }) === null,
    );
    // On some holidays, hardly any store is open. Then there is one booking less.
    if (!store) return null;
    const caller = { account, nonce: null, nonces: {}, platform: "android", appName: "customer" };
    const { reservation, stripeIntentSecret } = placeReservation(backend, caller, {
      ...stay,
      storeId: store.id,
      bags: 2,
    });
    const [card] = account.cards;
    confirmPayment(backend, { clientSecret: stripeIntentSecret, paymentMethodId: card?.id });
    reservation.isSettled = true;
    goOn(backend, reservation);
    return reservation;
  });
}
