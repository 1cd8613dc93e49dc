/*
 * Runs bookings through quoting, placing, paying, changing and cancelling on a sandbox back end,
 * and checks the outcome in three places: the booking itself, the ledger of charges and refunds,
 * and the account's credits. setUp gives a test its own backend, clock and helpers, while the
 * world and the stores picked from it are shared by the whole file. Tests move the clock instead
 * of waiting, and use switches to force rare outcomes. The last test draws random steps and checks
 * after each that the money adds up.
 */
import { createWorld, judgeStay } from "../world";
import { createAccount } from "./accounts";
import { createBackend, setSwitches } from "./backend";
import {
  cancelReservation,
  editReservation,
  type EditRequest,
  moveReservation,
  reconcile,
} from "./changes";
import { Clock } from "./clock";
import { COUPONS, creditsIn, grantCredits, redeemCoupon } from "./coupons";
import { approvePaypal } from "./paypal";
import { quoteStay } from "./pricing";
import { createRandom } from "./random";
import { Refusal } from "./refusal";
import {
  cancelPayment,
  changeableReservation,
  checkIn,
  checkOut,
  confirmPayment,
  placeReservation,
  readReservation,
  reservationsOf,
  type PlaceRequest,
} from "./reservations";
import type { Account, Caller, Reservation } from "./types";

/**
 * Exactly 49 hours before the drop-off at 10:00 on 4 March, since London is on UTC then. The
 * cancellation test relies on that distance.
 */
const NOW = Date.parse("2027-03-02T09:00:00Z");
const world = createWorld({ seed: 1, today: "2027-03-02" });
const stay = { checkIn: "2027-03-04T10:00", checkOut: "2027-03-04T18:00" };
/**
 * Stores that accept six items for the stay, which leaves room for the baskets of up to five bags
 * below. A null from judgeStay means that nothing speaks against the stay. Lockers are left out
 * because the tests using this list book bags.
 */
const open = world.stores.filter(
  (store) =>
    store.city.slug === "london" &&
    store.type !== "Locker" &&
    store.listing === "active" &&
    judgeStay(store, { ...stay, items: 6, now: new Date(NOW) }) === null,
);
const [store, otherStore] = open;
// Stops with a clear message if the generated world doesn't fit, and narrows both constants to
// defined stores for the callbacks below.
if (!store || !otherStore) throw new Error("The world has too few open stores.");

const guestCaller: Caller = {
  account: null,
  nonce: null,
  nonces: {},
  platform: "android",
  appName: "customer",
};
const guest = { email: "ann@example.com", firstName: "Ann", lastName: "Lee" };
/**
 * Stripe's public test number for a card that is accepted. The other numbers in these tests are
 * Stripe test cards too: those ending in 9995 and 0002 are declined, and 3155 asks for
 * authentication.
 */
const card = { number: "4242 4242 4242 4242" };

function setUp() {
  const clock = new Clock(NOW);
  const backend = createBackend({ world, clock });
  const changed: string[] = [];
  backend.onChange = (id) => changed.push(id);
  // Guest details are added only if nobody is signed in, and given values come last so that a test
  // can replace the defaults. store needs ?. here because the check above doesn't narrow it inside
  // a hoisted function.
  const place = (given: Partial<PlaceRequest> = {}, caller = guestCaller) =>
    placeReservation(backend, caller, {
      ...stay,
      storeId: store?.id,
      bags: 2,
      ...(caller.account ? {} : { guest }),
      ...given,
    });
  const pay = (clientSecret: string | null, number = card.number) =>
    confirmPayment(backend, { clientSecret, card: { number } });
  // Places, pays if there is a card payment, and waits the 1000 ms of confirmAfterMs, so the
  // booking is normally confirmed. The returned object is the stored one: later changes of its
  // status show in it.
  const book = (given: Partial<PlaceRequest> = {}, caller = guestCaller) => {
    const placed = place(given, caller);
    if (placed.stripeIntentSecret) pay(placed.stripeIntentSecret);
    clock.advance(1000);
    return placed.reservation;
  };
  // createAccount doesn't look for duplicates, so a second call makes another account with the
  // same address.
  const signIn = (given: Partial<Account> = {}): Caller & { account: Account } => ({
    ...guestCaller,
    account: createAccount(backend, { email: "kim@example.com", emailVerified: true, ...given }),
  });
  return { backend, clock, changed, place, pay, book, signIn };
}

describe("placing and paying", () => {
  it("confirms a card booking after its payment, and tells listeners", () => {
    const { backend, clock, changed, place, pay } = setUp();
    const { reservation, stripeIntentSecret, nonce, firstBooking } = place();
    expect(firstBooking).toBe(true);
    // Time alone confirms nothing: without a payment the booking is still processing after five
    // seconds.
    clock.advance(5000);
    expect(readReservation(backend, reservation.id).status).toBe("PROCESSING");

    expect(pay(stripeIntentSecret)).toEqual({ status: "succeeded" });
    expect(readReservation(backend, reservation.id).status).toBe("PROCESSING");
    clock.advance(1000);
    expect(readReservation(backend, reservation.id).status).toBe("CONFIRMED");
    expect(changed).toEqual([reservation.id]);
    expect(backend.outbox[0]).toMatchObject({ to: guest.email, kind: "confirmation" });
    // The link carries the nonce, which is what lets a guest without an account change the
    // booking.
    expect(backend.outbox[0]?.link).toContain(`${reservation.id}?reservationNonce=${nonce}`);
  });

  it("takes the money once, however often the payment is confirmed", () => {
    const { backend, clock, place, pay } = setUp();
    const { reservation, stripeIntentSecret } = place();
    pay(stripeIntentSecret);
    pay(stripeIntentSecret);
    clock.advance(1000);
    pay(stripeIntentSecret);
    expect(backend.ledger).toEqual([
      expect.objectContaining({ kind: "charge", amount: reservation.amount, last4: "4242" }),
    ]);
  });

  it("refuses a second intent for the store until the first is decided", () => {
    const { backend, clock, place, pay } = setUp();
    // Holds the paid booking in PROCESSING, so the first refusal concerns a payment that was made
    // but isn't decided yet.
    setSwitches(backend, { keepProcessing: true });
    const paid = place();
    pay(paid.stripeIntentSecret);
    expect(() => place()).toThrow("reservation_still_processing");
    setSwitches(backend, { keepProcessing: false });
    clock.advance(1000);

    // By default a new booking ends one whose payment is still waiting, as the next test shows.
    // This switch keeps the unpaid one, so it blocks the store.
    setSwitches(backend, { keepUnpaidBooking: true });
    // One charge, that of the paid booking. The count must be the same after the decline and the
    // late payment.
    const { length } = backend.ledger;
    const first = place();
    expect(() => place()).toThrow("reservation_still_processing");
    expect(pay(first.stripeIntentSecret, "4000000000009995")).toMatchObject({
      error: { code: "card_declined", declineCode: "insufficient_funds" },
    });
    expect(first.reservation).toMatchObject({
      status: "FAILED",
      failureReason: "Your card has insufficient funds.",
    });
    const second = place();
    // The decline ended the first intent, so a good card can't revive it.
    expect(pay(first.stripeIntentSecret)).toMatchObject({ error: expect.anything() });
    expect(backend.ledger).toHaveLength(length);
    // Nobody pays the second booking, and after ten minutes time ends it, with a status of its own
    // rather than FAILED.
    clock.advance(10 * 60_000);
    expect(second.reservation.status).toBe("TIMED_OUT");
  });

  it.each([
    ["elsewhere", { storeId: otherStore.id }],
    ["at the same store", {}],
  ])("ends a payment that waits for its bank when another booking is placed %s", (_, stay) => {
    const { backend, place, pay, signIn } = setUp();
    const asking = "4000002500003155";
    const first = place();
    // The bank's question is still unanswered here, so the intent is open when the other booking
    // is placed.
    expect(pay(first.stripeIntentSecret, asking)).toEqual({ status: "requires_action" });
    const other = place(stay);
    const approval = { clientSecret: first.stripeIntentSecret, authenticated: true };
    const card = { number: asking };
    expect(confirmPayment(backend, { ...approval, card })).toMatchObject({ error: {} });
    expect(pay(other.stripeIntentSecret)).toEqual({ status: "succeeded" });

    const owner = signIn();
    const own = place({}, owner);
    // Anybody can type the owner's address, so this guest must not end the payment.
    place({ storeId: otherStore.id, guest: { email: owner.account.email } });
    expect(pay(own.stripeIntentSecret)).toEqual({ status: "succeeded" });
  });

  it("can leave a refused payment open, for another card or until it is ended", () => {
    const { backend, clock, place, pay } = setUp();
    setSwitches(backend, { keepRefusedOpen: true, keepUnpaidBooking: true });
    const declined = "4000000000009995";
    const first = place();
    pay(first.stripeIntentSecret, declined);
    // keepRefusedOpen leaves the intent open after the decline, so the booking still blocks a
    // second one.
    expect(() => place()).toThrow("reservation_still_processing");
    pay(first.stripeIntentSecret);
    clock.advance(1000);
    expect(first.reservation.status).toBe("CONFIRMED");

    const second = place();
    pay(second.stripeIntentSecret, declined);
    // Without keepRefusedOpen the decline would have ended the payment; here that has to be done
    // explicitly before the store is free again.
    cancelPayment(backend, { clientSecret: second.stripeIntentSecret });
    expect(second.reservation.status).toBe("FAILED");
    expect(() => place()).not.toThrow();
  });

  it("asks for the customer's confirmation when the card wants it", () => {
    const { backend, place } = setUp();
    const { reservation, stripeIntentSecret: clientSecret } = place();
    const request = { clientSecret, card: { number: "4000002500003155" } };
    expect(confirmPayment(backend, request)).toEqual({ status: "requires_action" });
    expect(backend.ledger).toEqual([]);
    expect(confirmPayment(backend, { ...request, authenticated: false })).toMatchObject({
      error: { code: "payment_intent_authentication_failure" },
    });
    expect(reservation.status).toBe("FAILED");
  });

  it("keeps a booking processing as long as a switch says so", () => {
    const { backend, clock, place, pay } = setUp();
    setSwitches(backend, { processingReads: 2 });
    const { reservation, stripeIntentSecret } = place();
    pay(stripeIntentSecret);
    // Each read comes 1500 ms after the last, later than confirmAfterMs, so only processingReads
    // holds the booking: reads 1 and 2 use up the count and read 3 finds it confirmed.
    const reads = [1, 2, 3, 4].map(() => {
      clock.advance(1500);
      return readReservation(backend, reservation.id).status;
    });
    expect(reads).toEqual(["PROCESSING", "PROCESSING", "CONFIRMED", "CONFIRMED"]);

    setSwitches(backend, { keepProcessing: true, processingReads: 0 });
    const held = place();
    pay(held.stripeIntentSecret);
    clock.advance(3_600_000);
    expect(held.reservation.status).toBe("PROCESSING");
    // setSwitches lets the waiting bookings go on by itself, so the clock needn't move.
    setSwitches(backend, { keepProcessing: false });
    expect(held.reservation.status).toBe("CONFIRMED");
  });

  it("gives everything back when a paid booking fails", () => {
    const { backend, clock, place, pay, signIn } = setUp();
    const caller = signIn();
    grantCredits(backend, caller.account, { amount: 300, currency: "GBP", name: "Gift" });
    setSwitches(backend, { failNextBooking: "The store closed." });
    const { reservation, stripeIntentSecret } = place({ useCredits: true }, caller);
    // Credits are taken when the booking is placed, before the card is charged.
    expect(creditsIn(caller.account, "GBP")).toBe(0);
    pay(stripeIntentSecret);
    clock.advance(1000);
    expect(reservation).toMatchObject({ status: "FAILED", failureReason: "The store closed." });
    expect(creditsIn(caller.account, "GBP")).toBe(300);
    // The ledger doesn't record credits. For a booking of 1000, the credits cover 300, and 700 is
    // charged and later refunded.
    expect(backend.ledger.map(({ kind, amount }) => [kind, amount])).toEqual([
      ["charge", reservation.amount - 300],
      ["refund", reservation.amount - 300],
    ]);
  });

  it("accepts a guest's PayPal nonce once, and saved PayPal only from customers who have it", () => {
    const { backend, clock, place, signIn } = setUp();
    const paypal = { paymentMethodId: "paypal", paypalPaymentMethodNonce: "nonce-1" };
    expect(() => place(paypal)).toThrow("paypal_nonce_unknown");
    paypal.paypalPaymentMethodNonce = approvePaypal(backend).nonce;
    const { reservation, stripeIntentSecret } = place(paypal);
    expect(stripeIntentSecret).toBeNull();
    clock.advance(1000);
    expect(reservation.status).toBe("CONFIRMED");
    expect(() => place(paypal)).toThrow("paypal_nonce_already_used");
    expect(backend.ledger).toHaveLength(1);

    const caller = signIn();
    // A signed-in customer who sends no nonce pays with the saved PayPal, which this account lacks
    // until hasPaypal is set.
    expect(() => place({ paymentMethodId: "paypal" }, caller)).toThrow("paypal_not_set_up");
    caller.account.hasPaypal = true;
    expect(place({ paymentMethodId: "paypal" }, caller).reservation.status).toBe("PROCESSING");
  });

  it("is confirmed at once when credits pay all of it", () => {
    const { backend, place, signIn } = setUp();
    const caller = signIn();
    grantCredits(backend, caller.account, { amount: 50_000, currency: "GBP", name: "Gift" });
    const { reservation, stripeIntentSecret } = place({ useCredits: true }, caller);
    // The status is read without moving the clock: with nothing left to charge, there is no second
    // of processing.
    expect([reservation.status, stripeIntentSecret]).toEqual(["CONFIRMED", null]);
    expect(creditsIn(caller.account, "GBP")).toBe(50_000 - reservation.amount);
    expect(backend.ledger).toEqual([]);
  });

  it("leaves the money to the store when paid at the counter", () => {
    const { backend, clock, place } = setUp();
    const atCounter = world.stores.find(
      (each) =>
        each.acceptsDirectPayments &&
        each.listing === "active" &&
        judgeStay(each, { ...stay, items: 2, now: new Date(NOW) }) === null,
    );
    const given = { storeId: atCounter?.id, paymentReceiver: "STORE" as const };
    const { reservation, stripeIntentSecret } = place(given);
    clock.advance(1000);
    expect([reservation.status, stripeIntentSecret]).toEqual(["CONFIRMED", null]);
    // The payment is recorded as pending with the store as its provider, so the booking has a
    // payment although the ledger stays empty.
    expect(reservation.payments).toEqual([
      expect.objectContaining({ paymentProvider: "store", status: "pending" }),
    ]);
    expect(backend.ledger).toEqual([]);
  });
});

describe("prices", () => {
  it("adds up for every valid coupon and any basket", () => {
    const { backend, signIn } = setUp();
    const caller = signIn({ coupons: ["LOYAL15"] });
    grantCredits(backend, caller.account, { amount: 700, currency: "GBP", name: "Gift" });
    // The empty code stands for no coupon. A coupon that doesn't apply must still give a quote,
    // only without a discount.
    for (const { code } of [{ code: "" }, ...COUPONS])
      for (const [bags, checkOut] of [
        [1, "2027-03-04T18:00"],
        [5, "2027-03-06T12:00"],
      ] as const) {
        const quote = quoteStay(backend, caller, {
          ...stay,
          checkOut,
          storeId: store.id,
          bags,
          couponCode: code,
          useCredits: true,
        });
        const bagsPrice = quote.products.reduce(
          (sum, { price, quantity }) => sum + price * quantity * quote.numberOfDays,
          0,
        );
        expect(quote.discount > 0).toBe(quote.couponStatus === "VALID");
        // Credits are a part of the breakdown, not a discount. With bags at 2000, a fee of 300 and
        // a discount of 200, the parts must add up to 2100, however much of it the credits cover.
        expect(quote.paymentBreakdown.reduce((sum, { amount }) => sum + amount, 0)).toBe(
          bagsPrice + quote.serviceFee - quote.discount,
        );
      }
  });

  it("charges neither a partner's free days nor the fee", () => {
    const { backend } = setUp();
    const partner = world.stores.find(
      (each) =>
        (each.partnershipInfo?.freeDays ?? 0) > 0 &&
        judgeStay(each, { ...stay, checkOut: "2027-03-06T18:00", now: new Date(NOW) }) === null,
    );
    const quote = quoteStay(backend, guestCaller, {
      ...stay,
      checkOut: "2027-03-06T18:00",
      storeId: partner?.id,
      bags: 2,
      source: "PARTNER_ACQUIRED",
    });
    const freeDays = Math.min(3, partner?.partnershipInfo?.freeDays ?? 0);
    expect([quote.numberOfDays, quote.nonBillableDays]).toEqual([3, freeDays]);
    // With one free day, two bags are charged for two days each, which is four times the price per
    // bag.
    expect(quote.total).toBe(quote.pricePerBag * 2 * (3 - freeDays));
  });

  it.each([
    ["store_not_found", { storeId: "nowhere" }],
    ["store_is_not_active", { storeId: world.stores.find((s) => s.listing === "paused")?.id }],
    ["out_of_capacity", { bags: 5000 }],
    ["invalid_dates", { checkOut: "2027-03-04T09:00" }],
    ["store_is_closed_on_dates", { checkIn: "2027-03-04T03:00" }],
    ["max_days_exceeded", { checkOut: "2029-03-04T12:00" }],
    [
      "partnership_info_required",
      {
        storeId: open.find(({ partnershipInfo }) => !partnershipInfo)?.id,
        source: "PARTNER_ACQUIRED" as const,
      },
    ],
  ])("refuses with %s", (code, given) => {
    const { backend } = setUp();
    // A row's values replace those of a valid request, so the refusal comes from what the row
    // changes.
    const request = { ...stay, storeId: store.id, bags: 2, ...given };
    expect(() => quoteStay(backend, guestCaller, request)).toThrow(code);
  });

  it("counts the bags of other bookings", () => {
    const { backend, book } = setUp();
    const price = (bags: number) =>
      quoteStay(backend, guestCaller, { ...stay, storeId: store.id, bags });
    // The bare calls of price are checks too: the test fails if they throw.
    price(store.capacity);
    const taken = book({ bags: 2 });
    expect(() => price(store.capacity)).toThrow("out_of_capacity");
    checkIn(backend, taken);
    checkOut(backend, taken);
    price(store.capacity);
  });

  it("still gives a price to whoever has the last place and hasn't paid yet", () => {
    const { backend, place, signIn } = setUp();
    const customer = signIn();
    const request = { ...stay, storeId: store.id, bags: store.capacity };
    place(request, customer);
    // The customer's own unpaid booking isn't counted against them. The other account below has
    // the same address, so it is the account that decides.
    quoteStay(backend, customer, request);
    expect(() => quoteStay(backend, signIn(), request)).toThrow("out_of_capacity");
  });

  it("rents out no more doors of a size than there are", () => {
    const { backend, book } = setUp();
    const lockers = world.stores.find(
      (each) =>
        each.type === "Locker" &&
        judgeStay(each, { ...stay, items: 1, now: new Date(NOW) }) === null,
    )!;
    // The number of large doors is the limit: exactly that many may be booked, one more may not,
    // and one booked door lowers the limit by one.
    const doors = lockers.compartments.LOCKER_LARGE!;
    const wish = (quantity: number) => ({
      storeId: lockers.id,
      products: [{ type: "LOCKER_LARGE" as const, quantity }],
    });
    const price = (quantity: number) =>
      quoteStay(backend, guestCaller, { ...stay, ...wish(quantity) });
    price(doors);
    expect(() => price(doors + 1)).toThrow("out_of_capacity");
    book(wish(1));
    expect(() => price(doors)).toThrow("out_of_capacity");
    price(doors - 1);
  });
});

describe("coupons", () => {
  it("counts uses, and gives one back when its booking fails", () => {
    const { place, pay, book } = setUp();
    // Lower case here and upper case below name the same coupon. The decline gives the use back,
    // so the second booking is accepted and the third is the one too many.
    const failed = place({ couponCode: "once" });
    pay(failed.stripeIntentSecret, "4000000000000002");
    book({ couponCode: "ONCE" });
    expect(() => place({ couponCode: "ONCE" })).toThrow("coupon_user_limit_exceeded");
  });

  it("accepts a friend's code once, never one's own, and rewards the friend after the drop-off", () => {
    const { backend, book, place, signIn } = setUp();
    const friend = signIn({ referralCode: "KIM5" });
    expect(() => place({ couponCode: "KIM5" }, friend)).toThrow("coupon_owner_not_authorized");
    const booking = book({ couponCode: "KIM5" });
    expect(booking.discount).toBe(500);
    expect(() => place({ couponCode: "KIM5" })).toThrow("coupon_user_limit_exceeded");
    // The reward is earned by the drop-off, not by the booking, so it appears only after checkIn.
    expect(creditsIn(friend.account, "USD")).toBe(0);
    checkIn(backend, booking);
    expect(creditsIn(friend.account, "USD")).toBe(500);
  });

  it("redeems credits once", () => {
    const { backend, signIn } = setUp();
    const { account } = signIn();
    const redeem = (code: string) => redeemCoupon(backend, account, code);
    expect(redeem("credit20")).toBe("success");
    expect(redeem("CREDIT20")).toBe("coupon_user_limit_exceeded");
    expect(redeem("TARVIK10")).toBe("only_credits_coupons_can_be_redeemed");
    expect(creditsIn(account, "EUR")).toBe(2000);
  });
});

describe("changing a booking", () => {
  it("needs the nonce or the owner", () => {
    const { backend, book, signIn } = setUp();
    const { id, nonce } = book();
    const change = (caller: Partial<Caller>) => () =>
      changeableReservation(backend, { ...guestCaller, ...caller }, id);
    expect(change({})).toThrow("unauthorized");
    expect(change(signIn())).toThrow("unauthorized");
    // createContext fills both fields from headers: nonces maps booking ids to nonces, while nonce
    // holds a single one. Either is enough.
    expect(change({ nonces: { [id]: nonce } })).not.toThrow();
    expect(change({ nonce })).not.toThrow();
  });

  it("shows a guest's booking to the address's account only once the address is proven", () => {
    const { backend, book, signIn } = setUp();
    const { account } = signIn({ email: guest.email, emailVerified: false });
    const booking = book();
    expect(booking.userId).toBeNull();
    // The booking has no userId and is matched by its e-mail address, so an account with an
    // unproven address must not see it.
    expect(reservationsOf(backend, account)).toEqual([]);
    account.emailVerified = true;
    expect(reservationsOf(backend, account)).toEqual([booking]);
  });

  it.each([
    ["REFUND_SAME_PAYMENT_METHOD", 0, "CHANGE_OF_PLANS", "CANCELLED", "CARD"],
    ["REFUND_TO_CREDITS", 0, "CHANGE_OF_PLANS", "CANCELLED", "CREDITS"],
    // Less than an hour before the drop-off only credits come back, unless the store was closed.
    ["REFUND_SAME_PAYMENT_METHOD", 48.5, "CHANGE_OF_PLANS", "CANCELLED", "CREDITS"],
    ["REFUND_SAME_PAYMENT_METHOD", 48.5, "STORE_CLOSED", "CANCELLED", "CARD"],
  ] as const)("cancels: %s, %s hours later, %s", (policy, hours, reason, status, source) => {
    const { backend, clock, book, signIn } = setUp();
    const caller = signIn();
    const booking = book({}, caller);
    // 48.5 hours after NOW is 09:30 on the day, half an hour before the drop-off.
    clock.advance(hours * 3_600_000);
    cancelReservation(backend, booking, reason, policy);
    // The repeat must change nothing; a second refund would show in the checks below.
    cancelReservation(backend, booking, reason, policy);
    expect(booking).toMatchObject({ status, cancellationReason: reason.toLowerCase() });
    expect(booking.refund?.breakdown).toEqual([{ amount: booking.amount, source }]);
    const refunded = backend.ledger.filter(({ kind }) => kind === "refund");
    expect(refunded).toHaveLength(source === "CARD" ? 1 : 0);
    expect(creditsIn(caller.account, "GBP")).toBe(source === "CREDITS" ? booking.amount : 0);
  });

  it("lets a person decide about a cancellation after the drop-off", () => {
    const { backend, book } = setUp();
    const booking = book();
    checkIn(backend, booking);
    cancelReservation(backend, booking, "OTHER");
    expect(booking.status).toBe("CANCELLATION_REQUESTED");
    expect(backend.ledger).toHaveLength(1);
  });

  it("charges or returns the difference of an edit", () => {
    const { backend, book, signIn } = setUp();
    const caller = signIn();
    const booking = book({}, caller);
    const before = booking.amount;
    const longer = { checkOut: "2027-03-05T18:00", useCredits: true };
    const more = reconcile(backend, caller, booking, longer).reconciledPriceQuote;
    // The quote covers only the difference. useCredits is on, but the account has none, so the
    // card pays all of it.
    expect(more.paymentBreakdown).toEqual([{ amount: more.total, source: "CARD" }]);
    editReservation(backend, caller, booking, longer);
    expect(booking.amount).toBe(before + more.total);

    // Back to the old time: the difference returns to where it came from, as a refund rather than
    // as credits, and the amount is what it was.
    editReservation(backend, caller, booking, { checkOut: stay.checkOut, useCredits: true });
    expect(booking.amount).toBe(before);
    expect(backend.ledger.map(({ kind, amount }) => [kind, amount])).toEqual([
      ["charge", before],
      ["charge", more.total],
      ["refund", more.total],
    ]);
  });

  // The first value is the expected refusal, undefined if the edit is accepted. Bookings start
  // with two bags. Before the drop-off bags can be taken away, though not all of them; afterwards
  // the number can grow, but it can't shrink and the drop-off time is fixed. A booking paid at the
  // counter allows a new time but no change of bags.
  it.each<[string | undefined, "fresh" | "handed in" | "paid at the counter", EditRequest]>([
    [undefined, "fresh", { products: [{ type: "BAG_STANDARD", quantity: 1 }] }],
    ["cannot_change_bags", "fresh", { products: [{ type: "BAG_STANDARD", quantity: 0 }] }],
    ["cannot_change_bags", "handed in", { products: [{ type: "BAG_STANDARD", quantity: 1 }] }],
    [undefined, "handed in", { products: [{ type: "BAG_STANDARD", quantity: 3 }] }],
    ["cannot_change_check_in_date", "handed in", { checkIn: "2027-03-04T11:00" }],
    ["cannot_change_bags", "paid at the counter", { products: [] }],
    ["cannot_change_bags", "paid at the counter", { bags: 1 }],
    [undefined, "paid at the counter", { checkIn: "2027-03-04T11:00" }],
  ])("answers %s to a booking that is %s and wants %j", (code, state, edit) => {
    const { backend, book, signIn } = setUp();
    const caller = signIn();
    const counter = open.find(({ acceptsDirectPayments }) => acceptsDirectPayments);
    const atCounter = { storeId: counter?.id, paymentReceiver: "STORE" as const };
    const booking = book(state === "paid at the counter" ? atCounter : {}, caller);
    if (state === "handed in") checkIn(backend, booking);
    const change = () => editReservation(backend, caller, booking, edit);
    if (code) expect(change).toThrow(code);
    else expect(change).not.toThrow();
  });

  it("moves a booking with what was paid for it", () => {
    const { backend, book, signIn } = setUp();
    const caller = signIn();
    const old = book({}, caller);
    // Dearer than the store of the old booking, so a move that charged the new price would show up
    // in the amount.
    const dearer = open.find(({ price }) => price > store.price);
    const moved = moveReservation(backend, caller, old, dearer?.id, "STORE_CLOSED");
    expect([old.status, moved.status]).toEqual(["CANCELLED", "CONFIRMED"]);
    // Repeating the move returns the booking that the first one made instead of making another.
    expect(moveReservation(backend, caller, old, dearer?.id, "STORE_CLOSED")).toBe(moved);
    expect(moved.nonce).not.toBe(old.nonce);
    // Neither the move to a dearer store costs anything, nor the same stay there afterwards.
    expect(moved.amount).toBe(old.amount);
    const same = { checkOut: stay.checkOut };
    expect(reconcile(backend, caller, moved, same).reconciledPriceQuote.total).toBe(0);
    cancelReservation(backend, moved, "OTHER", "REFUND_SAME_PAYMENT_METHOD");
    // The moved booking has been cancelled and refunded, so there is no money left to carry to
    // another store.
    expect(() => moveReservation(backend, caller, moved, store.id, "STORE_CLOSED")).toThrow(
      "insufficient_credits_to_place_reservation",
    );
    expect(backend.ledger.map(({ kind, amount }) => [kind, amount])).toEqual([
      ["charge", old.amount],
      ["refund", old.amount],
    ]);
  });

  it("never loses or invents money, whatever is done in whichever order", () => {
    // Each seed gives its own, repeatable sequence of steps on a new backend, so a failure can be
    // run again from its seed.
    for (let seed = 0; seed < 200; seed += 1) {
      const { backend, clock, place, pay, signIn } = setUp();
      const { integer } = createRandom(seed);
      const caller = signIn({ hasPaypal: true });
      // integer(3) picks 0, 1 or 2, so the gift is 0, 1500 or 3000.
      const gift = integer(3) * 1500;
      grantCredits(backend, caller.account, { amount: gift, currency: "GBP", name: "Gift" });
      const steps: ((booking: Reservation) => void)[] = [
        () => {
          const { stripeIntentSecret } = place(
            {
              storeId: open[integer(open.length)]?.id,
              bags: 1 + integer(3),
              useCredits: integer(2) === 1,
              couponCode: ["", "TARVIK10", "FREEBAGS"][integer(3)],
              paymentMethodId: integer(3) ? null : "paypal",
              paymentReceiver: integer(3) ? null : "STORE",
            },
            caller,
          );
          // One draw in four uses the declined card, so failed payments are part of the mix.
          if (stripeIntentSecret)
            pay(stripeIntentSecret, integer(4) ? card.number : "4000000000000002");
          // Lets a paid booking be confirmed before the balance is checked, which counts confirmed
          // ones only.
          clock.advance(1000);
        },
        (booking: Reservation) =>
          editReservation(backend, caller, booking, {
            checkOut: `2027-03-0${4 + integer(2)}T17:00`,
            products: [{ type: "BAG_STANDARD", quantity: 1 + integer(3) }],
            useCredits: true,
          }),
        (booking: Reservation) =>
          moveReservation(backend, caller, booking, open[integer(open.length)]?.id, "OTHER"),
        (booking: Reservation) =>
          cancelReservation(
            backend,
            booking,
            "OTHER",
            integer(2) ? "REFUND_TO_CREDITS" : "REFUND_SAME_PAYMENT_METHOD",
          ),
      ];
      for (let step = 0; step < 8; step += 1) {
        const all = [...backend.reservations.values()];
        const booking = all[integer(all.length)];
        try {
          // With no bookings yet, booking is undefined and the placing step runs, which ignores
          // its argument.
          if (booking) steps[integer(steps.length)]?.(booking);
          else steps[0]?.({} as Reservation);
        } catch (error) {
          // A refusal is a normal outcome, and the balance below must hold after it too. Another
          // kind of error fails the test.
          if (!(error instanceof Refusal)) throw error;
        }
        const charged = backend.ledger.reduce(
          (sum, { kind, amount }) => sum + (kind === "charge" ? amount : -amount),
          0,
        );
        // Bookings in other states must hold no money, or the balance wouldn't come out.
        const bookings = [...backend.reservations.values()].filter(
          ({ status }) => status === "CONFIRMED",
        );
        const payments = bookings.flatMap((each) => each.payments);
        const paid = payments
          .filter(({ paymentProvider }) => paymentProvider !== "store")
          .reduce((sum, { amount }) => sum + amount, 0);
        const credits = creditsIn(caller.account, "GBP");
        // What was paid for confirmed bookings must equal net charges plus credits spent. With a
        // gift of 1500 and a booking of 2000, the card pays 500: 500 + 1500 - 0 = 2000. If it is
        // then refunded to credits, 500 + 1500 - 2000 = 0. The seed is in both objects so that a
        // failure names it.
        expect({ seed, paid }).toEqual({ seed, paid: charged + gift - credits });
        expect(payments.reduce((sum, { amount }) => sum + amount, 0)).toBe(
          bookings.reduce((sum, { amount }) => sum + amount, 0),
        );
      }
    }
  });
});
