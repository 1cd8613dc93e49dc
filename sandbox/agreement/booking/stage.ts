import type { Order } from "@/features/booking/purchase/order";

import { createAccount, findByEmail } from "../../server/accounts";
import { creditsIn, grantCredits, spendCredits } from "../../server/coupons";
import { Refusal } from "../../server/refusal";
import { placeReservation } from "../../server/reservations";
import type { Account, Caller, Reservation } from "../../server/types";
import { judgeStay, type ProductType, type Store } from "../../world";
import { createStory, world } from "../story";

const START = Date.parse("2027-03-02T09:00:00Z");
export const MINUTE = 60_000;

/** The first one is today: its times pass while people pay. */
export const days = ["2027-03-02", "2027-03-04", "2027-03-05"];
const isOpen = (store: Store, items: number) =>
  days.every((day) => {
    const stay = { checkIn: `${day}T10:00`, checkOut: `${day}T18:00` };
    return judgeStay(store, { ...stay, items, now: new Date(START) }) === null;
  });
const inLondon = world.stores.filter(({ city }) => city.slug === "london");
const shops = inLondon.filter((store) => store.type !== "Locker" && isOpen(store, 40));
const lockers = inLondon.filter((store) => store.type === "Locker" && isOpen(store, 4));

// The lockers must have room for everything that one person wants, or a story could never end.
for (const site of lockers) {
  site.capacity = 100;
  for (const type of Object.keys(site.compartments) as ProductType[]) site.compartments[type] = 20;
}

/** A store that takes cash, one that doesn't, one with lockers, and a hotel whose guests pay less. */
export const stores = [
  shops.find((store) => store.acceptsDirectPayments),
  shops.find((store) => !store.acceptsDirectPayments),
  lockers[0],
  shops.find((store) => store.partnershipInfo?.keepsFee),
].filter((store) => store !== undefined);

/** What stood on screen when "pay" was pressed. */
export interface Press {
  /** In hundredths. */
  shown: number;
  stay?: Order["stay"];
  /** The page has promised to cancel an earlier booking. */
  isMove?: boolean;
  /** The unpaid booking with which the customer goes on. */
  resumes?: string;
  /** Paid bookings that the phone had forgotten at an earlier press: the customer may pay twice. */
  risked?: ReadonlySet<string>;
  /** The network was fine at the press. */
  isCalm?: boolean;
  way?: string;
}

export type Stage = ReturnType<typeof createStage>;
export type Person = Stage["people"][number];

/** A story with a phone, and the two people who share it. */
export function createStage(seed: number) {
  const story = createStory(seed, START);
  const { backend, chance, random, say } = story;

  const isSignedIn = chance(50);
  const hasCredits = isSignedIn && chance(50);
  function createPerson(email: string) {
    const account: Account | null = isSignedIn
      ? createAccount(backend, { email, emailVerified: true, hasPaypal: chance(50) })
      : null;
    if (account && hasCredits) {
      grantCredits(backend, account, { amount: 2000, currency: "GBP", name: "A gift" });
    }
    const caller: Caller = { account, nonce: null, nonces: {}, platform: "android", appName: null };
    const seen = new Set<string>();
    const risked = new Set<string>();
    return { email, account, caller, wishes: 0, seen, risked, unsureSince: 0 };
  }
  const people = [createPerson("kim@example.com"), createPerson("lee@example.com")] as const;

  /** Whether it is paid at the store's counter. Nothing is charged then, but it is a booking. */
  const isHeldAtStore = ({ status, payments }: Reservation) =>
    (status === "CONFIRMED" || status === "PROCESSING") &&
    payments.some(({ paymentProvider }) => paymentProvider === "store");

  const paidFor = (id: string) =>
    backend.ledger
      .filter(({ reservationId }) => reservationId === id)
      .reduce((sum, { kind, amount }) => sum + (kind === "charge" ? amount : -amount), 0);

  return {
    ...story,
    isSignedIn,
    hasCredits,
    people,
    /** Who holds the phone. */
    person: people[0] as (typeof people)[number],
    /** What the phone keeps when the app is closed. */
    phone: { unfinished: null as string | null, nonces: new Map<string, string>() },
    isNetworkBad: true,
    tally: {
      charges: 0,
      lostReplies: 0,
      followedUp: 0,
      resumed: 0,
      ways: {} as Record<string, number>,
    },

    /** For each reservation, the press that led to it. */
    agreed: new Map<string, Press>(),
    /** Reservations whose price has changed since, which the customer was told. */
    repriced: new Set<string>(),
    /** For each reservation that was paid by card, the press that paid it. */
    paidBy: new Map<string, Press>(),
    /** Bookings whose page said that more was taken than the checkout had shown. */
    toldOfMore: new Set<string>(),
    /** Questions that the bank still asks in its own app. Calling one says yes, which pays. */
    openQuestions: new Set<() => void>(),
    /** When the customer last said yes there. What the app heard just before can't include that. */
    approvedAt: 0,
    /** Bookings of which the phone has got the back end's reply. */
    answered: new Set<string>(),
    /** Bookings that were made before the phone lost its records. */
    forgotten: [] as string[],

    paidFor,
    paidIds: ({ email }: Pick<(typeof people)[number], "email">) =>
      [...backend.reservations.values()]
        .filter(({ contact }) => contact.email === email)
        .filter((reservation) => paidFor(reservation.id) > 0 || isHeldAtStore(reservation))
        .map(({ id }) => id),
    mailFor: (id: string) =>
      backend.outbox.some(({ kind, link }) => kind === "confirmation" && link?.includes(id)),

    /** Somebody else books the last locker doors, and holds them for some minutes. */
    takeLastDoors() {
      const store = stores.find(({ type }) => type === "Locker");
      const [size] = store?.products ?? [];
      if (!store || !size) return;
      const caller: Caller = {
        account: null,
        nonce: null,
        nonces: {},
        platform: null,
        appName: null,
      };
      for (const day of days) {
        for (let quantity = store.compartments[size.type] ?? 0; quantity > 0; quantity--) {
          const email = `${random.text(8)}@example.com`;
          const stay = { checkIn: `${day}T09:00`, checkOut: `${day}T19:00`, storeId: store.id };
          const products = [{ type: size.type, quantity }];
          try {
            placeReservation(backend, caller, { ...stay, products, guest: { email } });
            say(`somebody takes the last ${quantity} doors on ${day}`);
            break;
          } catch (error) {
            if (!(error instanceof Refusal)) throw error;
          }
        }
      }
    },

    /** From now on the phone acts for the account that the address has. */
    signIn(person: (typeof people)[number]) {
      const account = findByEmail(backend, person.email);
      if (!account) return;
      Object.assign(account, { emailVerified: true, registrationCompleted: true });
      person.account = account;
      person.caller.account = account;
    },

    /** Spends some of the account's credits, as another device would. */
    spendElsewhere({ account }: (typeof people)[number]) {
      const amount = account ? Math.min(700, creditsIn(account, "GBP")) : 0;
      if (!account || !amount) return;
      spendCredits(backend, account, { amount, currency: "GBP", name: "Elsewhere" });
      say(`   ${amount / 100} of the credits are spent elsewhere`);
    },
  };
}
