import { execute, parse, type DocumentNode } from "graphql";

import { getSdk } from "@/api/client/getSdk";
import { ClientError } from "@/api/client/graphQLClient";
import type { ProductType } from "@/api/enums";
import type { Basket } from "@/features/booking/basket/basket";
import { BookingProblem } from "@/features/booking/checkout/bookingErrors";
import {
  type BookingProgress,
  type BookingRequest,
  type BookingSdk,
  createBookingRoad,
} from "@/features/booking/checkout/bookingRoad";
import { isEqual, type PriceOnHand, priceOf, toOrder } from "@/features/booking/checkout/order";
import type { BookArguments } from "@/features/booking/checkout/placeIntent";
import { createUnfinishedBookings } from "@/features/booking/checkout/unfinishedBookings";
import { toQuoteRequest } from "@/features/booking/quote/quoteRequest";
import { DateTime } from "@tarvik/utils/dateTime";

import { createAccount } from "../server/accounts";
import { schema } from "../server/api";
import { createBackend, setSwitches } from "../server/backend";
import { Clock } from "../server/clock";
import { grantCredits } from "../server/coupons";
import { createRandom } from "../server/random";
import { Refusal } from "../server/refusal";
import { confirmPayment, readReservation, reservationsOf } from "../server/reservations";
import type { Caller } from "../server/types";
import { createWorld, judgeStay, type Store } from "../world";

const START = Date.parse("2027-03-02T09:00:00Z");
const MINUTE = 60_000;
const REQUEST_TIMEOUT = 30_000;
const QUOTE_LIFETIME = 5 * MINUTE;

const world = createWorld({ seed: 1, today: "2027-03-02" });
const days = ["2027-03-04", "2027-03-05"];
const stores = world.stores.filter(
  (store) =>
    store.city.slug === "london" &&
    store.type !== "Locker" &&
    store.listing === "active" &&
    days.every((day) => {
      const stay = { checkIn: `${day}T10:00`, checkOut: `${day}T18:00` };
      return judgeStay(store, { ...stay, items: 40, now: new Date(START) }) === null;
    }),
);

export interface StoryOutcome {
  log: string[];
  problems: string[];
  tally: { charges: number; lostReplies: number; followedUp: number };
}

/** What stood on screen when "pay" was pressed, in hundredths. */
interface Press {
  shown: number;
}

const documents = new Map<string, DocumentNode>();
const parsed = (text: string) => {
  const document = documents.get(text) ?? parse(text);
  documents.set(text, document);
  return document;
};

/** Once every promise that can go on has gone on. */
const settled = () => new Promise<void>((resolve) => setImmediate(resolve));

export async function playStory(seed: number): Promise<StoryOutcome> {
  const random = createRandom(seed);
  const chance = (percent: number) => random.integer(100) < percent;
  const oneOf = <Item>(items: readonly Item[]) => items[random.integer(items.length)] as Item;

  const clock = new Clock(START);
  const backend = createBackend({ world, clock, seed });
  const tasks: { at: number; run: () => void }[] = [];
  const tally = { charges: 0, lostReplies: 0, followedUp: 0 };
  const problems: string[] = [];
  const log: string[] = [];
  const say = (text: string) =>
    log.push(`${((clock.now() - START) / 1000).toFixed(1).padStart(7)} s  ${text}`);
  const sleep = (ms: number) =>
    new Promise<void>((run) => tasks.push({ at: clock.now() + ms, run }));

  async function pass(ms: number) {
    const until = clock.now() + ms;
    for (;;) {
      await settled();
      const next = tasks.reduce((a, b) => (b.at < a.at ? b : a), { at: until, run: () => {} });
      if (next.at >= until) break;
      tasks.splice(tasks.indexOf(next), 1);
      clock.set(next.at);
      next.run();
    }
    clock.set(until);
    await settled();
  }

  const isSignedIn = chance(50);
  const email = "kim@example.com";
  const account = isSignedIn
    ? createAccount(backend, { email, emailVerified: true, hasPaypal: true })
    : null;
  const hasCredits = account && chance(50);
  if (hasCredits) {
    grantCredits(backend, account, { amount: 2000, currency: "GBP", name: "A gift" });
  }
  const caller: Caller = { account, nonce: null, nonces: {}, platform: "android", appName: null };

  // What the phone keeps when the app is closed.
  const phone = { unfinished: null as string | null, nonces: new Map<string, string>() };
  const person = { wishes: 1, seen: new Set<string>(), unsureSince: 0 };
  /** By reservation: the press that led to it. */
  const agreed = new Map<string, Press>();
  let isNetworkBad = true;

  const mailFor = (id: string) =>
    backend.outbox.some(
      ({ kind, to, link }) => kind === "confirmation" && to === email && link?.includes(id),
    );
  const paidFor = (id: string) =>
    backend.ledger
      .filter(({ reservationId }) => reservationId === id)
      .reduce((sum, { kind, amount }) => sum + (kind === "charge" ? amount : -amount), 0);
  const paidIds = () => [...backend.reservations.keys()].filter((id) => paidFor(id) > 0);

  function answer(text: string, variables: unknown) {
    const result = execute({
      schema,
      document: parsed(text),
      variableValues: variables as Record<string, unknown>,
      contextValue: { backend, caller, hasStaleToken: false },
    });
    return Promise.resolve(result).then(({ data, errors }) => {
      const broken = errors?.find(({ originalError }) => !(originalError instanceof Refusal));
      if (broken) problems.push(`The back end broke: ${broken.message}`);
      return { data, errors, status: 200 };
    });
  }

  /** Carries a request there and its answer back, or doesn't. */
  async function overNetwork<Answer>(name: string, ask: () => Promise<Answer> | Answer) {
    const there = random.integer(isNetworkBad && chance(10) ? 20_000 : 400);
    const back = random.integer(isNetworkBad && chance(10) ? 20_000 : 400);
    const fate =
      isNetworkBad && chance(25) ? oneOf(["request", "reply", "early", "again"]) : "fine";
    const lost = Object.assign(new Error("Network request failed"), {
      isUnderWay: fate === "early",
    });
    if (fate === "request") {
      await sleep(there);
      throw lost;
    }
    if (fate === "early") {
      // The connection breaks while the back end is still at it.
      void sleep(there + random.integer(1500)).then(ask);
      await sleep(there);
      tally.lostReplies++;
      say(`   the reply to ${name} is lost`);
      throw lost;
    }
    await sleep(there);
    if (fate === "again") {
      // Browsers send a request a second time when its connection breaks, and tell nobody.
      await ask();
      say(`   ${name} is sent again`);
      await sleep(random.integer(400));
    }
    const answer = await ask();
    await sleep(Math.min(back, REQUEST_TIMEOUT - there));
    if (fate === "reply" || there + back > REQUEST_TIMEOUT) {
      tally.lostReplies++;
      say(`   the reply to ${name} is lost`);
      throw lost;
    }
    return answer;
  }

  function openApp() {
    const app = { isOpen: true };
    /** Nothing goes on in an app that was closed. */
    const inApp = <Value>(promise: Promise<Value>) =>
      new Promise<Value>((resolve, reject) => {
        promise.then(
          (value) => app.isOpen && resolve(value),
          (error) => app.isOpen && reject(error),
        );
      });
    const sdkFor = (press: Press) =>
      getSdk({
        request: (async (text: string, variables: unknown) => {
          const name = /\w+ (\w+)/.exec(text)?.[1] ?? "";
          const reply = await inApp(
            overNetwork(name, async () => {
              const before = new Set(backend.reservations.keys());
              const result = await answer(text, variables);
              for (const id of backend.reservations.keys()) {
                if (before.has(id)) continue;
                agreed.set(id, press);
                say(`   the back end books ${id}`);
              }
              return result;
            }),
          );
          if (reply.errors) throw new ClientError(reply);
          return reply.data;
        }) as never,
      });

    const road = createBookingRoad({
      sleep: (ms) => inApp(sleep(ms)),
      now: () => clock.now(),
      report: () => {},
    });
    const memory = createUnfinishedBookings({
      read: () => inApp(sleep(5).then(() => phone.unfinished)),
      write: (text) => inApp(sleep(5).then(() => void (app.isOpen && (phone.unfinished = text)))),
      now: () => clock.now(),
      report: (error) => problems.push(`The memory failed: ${String(error)}`),
    });

    let store: Store = oneOf(stores.slice(0, 2));
    let basket: Basket = {
      bags: 2,
      products: [{ type: "BAG_STANDARD", quantity: 2 }],
      checkIn: DateTime.fromISO(`${days[0]}T10:00`),
      checkOut: DateTime.fromISO(`${days[0]}T18:00`),
      couponCode: "",
      referralCode: "",
      rwgToken: "",
      useTarvikCredits: Boolean(hasCredits),
      waiveServiceFee: false,
      reservationSource: undefined,
      hasDefaultDatesFromStoreHours: false,
      hasChangedBags: false,
      hasChangedProducts: false,
      hasChangedDates: true,
      isLoading: false,
    };
    const quotes = new Map<string, { at: number; price: PriceOnHand }>();
    let onHand: PriceOnHand | undefined;
    let running: Promise<unknown> | undefined;

    /** As the query cache does it: the old price stays until the new one is there. */
    async function loadPrice() {
      const request = toQuoteRequest(basket, store);
      const key = JSON.stringify(request);
      const known = quotes.get(key);
      if (known && clock.now() - known.at < QUOTE_LIFETIME) {
        onHand = known.price;
        return;
      }
      for (let tries = 0; tries < 5; tries++) {
        try {
          const { generateStoragePriceQuote: quote } = await sdkFor({
            shown: 0,
          }).GeneratePriceQuote(request);
          quotes.set(key, { at: clock.now(), price: { request, quote } });
          if (isEqual(request, toQuoteRequest(basket, store))) onHand = { request, quote };
          return;
        } catch {
          await inApp(sleep(1000));
        }
      }
    }
    void loadPrice();

    const secrets = new Map<string, ReturnType<NonNullable<BookArguments["confirmPayment"]>>>();
    const payWith = (number: string) => (clientSecret: string) => {
      const confirm = async () => {
        const pay = () => confirmPayment(backend, { clientSecret, card: { number } });
        let isUnderWay = false;
        const result = await inApp(overNetwork("the payment", pay)).catch((error) => {
          isUnderWay = error.isUnderWay;
        });
        if (!result) {
          const isTaken = () =>
            isUnderWay || backend.intents.get(clientSecret)?.status === "succeeded";
          if (await inApp(overNetwork("the question", isTaken)).catch(() => true)) return undefined;
        }
        if (result && "status" in result) return undefined;
        const paymentMethod = "CARD" as const;
        if (!result)
          return { error: { origin: "stripe" as const, message: "Lost", paymentMethod } };
        const { message } = result.error;
        return { error: { origin: "stripe" as const, type: "card_error", message, paymentMethod } };
      };
      const known = secrets.get(clientSecret) ?? confirm();
      secrets.set(clientSecret, known);
      void known.then((result) => result?.error && secrets.delete(clientSecret));
      return known;
    };

    const ways: Record<string, () => BookArguments> = {
      "a card": () => ({
        paymentMethod: "CARD",
        confirmPayment: payWith("4242424242424242"),
      }),
      "an empty card": () => ({
        paymentMethod: "CARD",
        confirmPayment: payWith("4000000000009995"),
      }),
      PayPal: () => ({
        paymentMethod: "paypal",
        paymentMethodId: "paypal",
        paypalPaymentMethodNonce: account ? undefined : random.text(12),
      }),
    };

    function see(press: Press, { reservation, error }: BookingProgress) {
      if (error) {
        say(`   sees: ${error.message}`);
        const isPaid = paidIds().some((id) => agreed.get(id) === press && !person.seen.has(id));
        if (isPaid && error.message !== BookingProblem.OutcomeUnknown) {
          problems.push("Is told that it failed, and has paid");
        }
        if (error.message === BookingProblem.OutcomeUnknown) person.unsureSince ||= clock.now();
        if (error.message.startsWith("coupon_")) basket = { ...basket, couponCode: "" };
        if (error.message === BookingProblem.PriceChanged) {
          quotes.clear();
          void loadPrice();
        }
        return;
      }
      if (reservation?.status !== "CONFIRMED" || person.seen.has(reservation.id)) return;
      say(`   sees: ${reservation.id} is booked`);
      person.seen.add(reservation.id);
      if (agreed.get(reservation.id) !== press) tally.followedUp++;
    }

    return {
      press(way = oneOf(Object.keys(ways))) {
        const press = { shown: priceOf(onHand?.quote)?.card ?? 0 };
        say(`presses pay with ${way}, sees ${press.shown / 100}`);
        const isSure = person.unsureSince > 0 && clock.now() - person.unsureSince > 15 * MINUTE;
        if (isSure) person.unsureSince = 0;
        let isMounted = true;
        const request: BookingRequest = {
          order: onHand && toOrder(basket, store, onHand),
          customer: { userId: account?.id, locale: "en-US" },
          args: {
            ...ways[way]!(),
            isDespiteUnfinished: isSure,
            ...(account ? {} : { shippingContact: { firstName: "Kim", lastName: "Lee", email } }),
          },
          sdk: sdkFor(press) as BookingSdk,
          memory,
          keepNonce: ({ id }, nonce) =>
            void sleep(5).then(() => app.isOpen && phone.nonces.set(id, nonce)),
          onProgress: (progress) => isMounted && see(press, progress),
          onConfirmed: () => {
            throw new Error("A tracker fails");
          },
          onFailed: () => {
            throw new Error("A tracker fails");
          },
        };
        const result = road.book(request);
        if (running !== result) {
          running = result;
          result.catch(() => {});
        }
        this.back = () => {
          say("leaves the checkout and comes back");
          isMounted = false;
          road.leave(result);
        };
      },
      back: () => {},
      change() {
        const what = oneOf(["bags", "dates", "coupon", "credits", "store"]);
        say(`changes the ${what}`);
        if (what === "bags") {
          const quantity = 1 + random.integer(4);
          const type: ProductType = "BAG_STANDARD";
          basket = { ...basket, bags: quantity, products: [{ type, quantity }] };
        }
        if (what === "dates") {
          const day = oneOf(days);
          const checkIn = DateTime.fromISO(`${day}T10:00`);
          basket = { ...basket, checkIn, checkOut: checkIn.plus({ hours: 8 }) };
        }
        if (what === "coupon") {
          basket = { ...basket, couponCode: oneOf(["", "TARVIK10", "HALFPRICE", "ONCE", "OLD"]) };
        }
        if (what === "credits") {
          basket = { ...basket, useTarvikCredits: Boolean(account) && !basket.useTarvikCredits };
        }
        if (what === "store") store = oneOf(stores.slice(0, 2));
        void loadPrice();
      },
      reload: () => void loadPrice(),
      end: () => void (app.isOpen = false),
    };
  }

  function check() {
    const paid = paidIds();
    if (paid.length > person.wishes) {
      problems.push(`Pays for ${paid.length} bookings and wanted ${person.wishes}`);
    }
    for (const { kind, purpose, reservationId, amount } of backend.ledger) {
      const shown = agreed.get(reservationId)?.shown;
      if (kind === "charge" && purpose === "booking" && amount !== shown) {
        problems.push(`Saw ${shown} and was charged ${amount} for ${reservationId}`);
      }
    }
    for (const id of paid) {
      const isListed = account && reservationsOf(backend, account).some((each) => each.id === id);
      const isKept = phone.nonces.has(id) || phone.unfinished?.includes(id);
      const isConfirmed = backend.reservations.get(id)?.status === "CONFIRMED";
      // A guest whose reply was lost finds it in the mail, as soon as that is sent.
      if (!isListed && !isKept && isConfirmed && !mailFor(id)) problems.push(`${id} is lost`);
    }
  }

  /** Knows of the booking, from the screen or, as a guest who was told to look, from the mail. */
  function isContent() {
    if (person.unsureSince)
      paidIds()
        .filter(mailFor)
        .forEach((id) => person.seen.add(id));
    return person.seen.size >= person.wishes;
  }

  let app = openApp();
  await pass(random.integer(4000));
  for (let step = 4 + random.integer(16); step > 0 && problems.length === 0; step--) {
    if (isContent() && chance(30)) {
      say("wants another booking");
      person.wishes++;
    }
    const event = random.integer(95);
    if (event < 40 && !isContent()) {
      app.press();
      if (chance(30)) app.press();
    } else if (event < 60) app.change();
    else if (event < 67) app.back();
    else if (event < 75) {
      say("closes the app and opens it again");
      app.end();
      app = openApp();
    } else if (event < 80) setSwitches(backend, { declineNextCard: "insufficient_funds" });
    else if (event < 85) setSwitches(backend, { failNextBooking: "The store has no room" });
    else if (event < 90) setSwitches(backend, { keepProcessing: !backend.switches.keepProcessing });
    else if (event < 93) setSwitches(backend, { processingReads: random.integer(12) });
    await pass(random.integer(chance(10) ? 4 * MINUTE : chance(50) ? 12_000 : 500));
    check();
  }

  // At last the network is fine, and whoever still wants a booking gets it.
  isNetworkBad = false;
  setSwitches(backend, {
    keepProcessing: false,
    processingReads: 0,
    declineNextCard: null,
    failNextBooking: null,
  });
  for (const { id } of backend.reservations.values()) {
    while (backend.reservations.get(id)?.readsLeft) readReservation(backend, id);
  }
  say("the network is fine again");
  for (let tries = 0; tries < 8 && !isContent() && problems.length === 0; tries++) {
    await pass(16 * MINUTE);
    if (isContent()) break;
    app.reload();
    await pass(5000);
    app.press("a card");
    await pass(20_000);
    check();
  }
  if (!isContent()) problems.push("Never gets the booking");

  tally.charges = backend.ledger.filter(({ kind }) => kind === "charge").length;
  app.end();
  return { log, problems, tally };
}
