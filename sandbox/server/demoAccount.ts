import { judgeStay, type City, type Store } from "../world";
import { createAccount } from "./accounts";
import { cancelReservation } from "./changes";
import { grantCredits } from "./coupons";
import { confirmPayment, checkIn, checkOut, goOn, placeReservation } from "./reservations";
import type { Account, Backend, Caller, Reservation } from "./types";

export const DEMO_EMAIL = "demo@tarvik.example";
export const DEMO_PHONE = "+447700900123";

const HOUR_MS = 3_600_000;

/** A traveller with a past: bookings in several states, credits, a card, a code for friends. */
export function addDemoAccount(backend: Backend): void {
  const account = createAccount(backend, {
    // Always the same, so that a restart keeps the app signed in.
    id: "user_demo",
    email: DEMO_EMAIL,
    emailVerified: true,
    phone: DEMO_PHONE,
    phoneVerified: true,
    firstName: "Robin",
    lastName: "Vale",
    locale: "en-US",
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
  const past = book(backend, account, second, -20 * 24);
  if (past)
    backend.clock.during(Date.parse(past.checkInDate), () => {
      checkIn(backend, past);
      backend.clock.during(Date.parse(past.checkOutDate), () => checkOut(backend, past));
    });
  const cancelled = book(backend, account, third, -9 * 24);
  if (cancelled)
    backend.clock.during(Date.parse(cancelled.checkInDate) - 5 * HOUR_MS, () =>
      cancelReservation(backend, cancelled, "CHANGE_OF_PLANS", "REFUND_TO_CREDITS"),
    );
  book(backend, account, first, 3 * 24);
  backend.outbox.reverse().sort((a, b) => b.at.localeCompare(a.at));
}

/** Books and pays two bags for five hours, about so many hours from now, the day before. */
function book(backend: Backend, account: Account, city: City, inHours: number): Reservation | null {
  const { clock } = backend;
  const hour = Math.floor(clock.now() / HOUR_MS) * HOUR_MS;
  const placedAt = Math.min(clock.now(), hour + (inHours - 24) * HOUR_MS);
  return clock.during(placedAt, () => {
    for (let later = 0; later < 72; later += 1) {
      const start = hour + (inHours + later) * HOUR_MS;
      const checkInText = new Date(start).toISOString();
      const checkOutText = new Date(start + 5 * HOUR_MS).toISOString();
      const stay = { checkIn: checkInText, checkOut: checkOutText, items: 2, now: clock.date() };
      const store = backend.world.stores.find(
        (each) => each.city === city && isPlainShop(each) && judgeStay(each, stay) === null,
      );
      if (!store) continue;
      const caller: Caller = {
        account,
        nonce: null,
        nonces: {},
        platform: "android",
        appName: "customer",
      };
      const { reservation, stripeIntentSecret } = placeReservation(backend, caller, {
        storeId: store.id,
        checkIn: checkInText,
        checkOut: checkOutText,
        bags: 2,
      });
      const [card] = account.cards;
      confirmPayment(backend, { clientSecret: stripeIntentSecret, paymentMethodId: card?.id });
      reservation.isSettled = true;
      goOn(backend, reservation);
      return reservation;
    }
    return null;
  });
}

const isPlainShop = ({ type, listing, rating }: Store) =>
  type !== "Locker" && listing === "active" && (rating ?? 0) >= 4;
