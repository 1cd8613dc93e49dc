import type {
  GeneratePriceQuoteQuery,
  GeneratePriceQuoteQueryVariables,
  GetReservationQuery,
  GetUserReservationsQuery,
} from "@/api/generated/types";
import type { CheckoutError } from "@/features/payments";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";
import { IgnorableError } from "@tarvik/utils/IgnorableError";

import {
  BookingLeftError,
  BookingProblem,
  isRefusal,
  PriceNotReadyError,
  STILL_PROCESSING,
  toCheckoutError,
} from "./bookingErrors";
import { isBookingOf } from "./isBookingOf";
import { isEqual, type Order, priceOf } from "./order";
import { payAtReader } from "./payAtReader";
import {
  type BookArguments,
  type Customer,
  placeIntent,
  type PlacedIntent,
  type PlacedReservation,
  type PlacingSdk,
} from "./placeIntent";
import { mayBePaid, type UnfinishedBooking, type UnfinishedBookings } from "./unfinishedBookings";

export type Reservation = NonNullable<GetReservationQuery["reservation"]>;

export interface BookingSdk extends PlacingSdk {
  /** The price of this moment, from no cache. */
  GeneratePriceQuote: (
    variables: GeneratePriceQuoteQueryVariables,
  ) => Promise<GeneratePriceQuoteQuery>;
  GetReservation: (variables: { id: string }) => Promise<GetReservationQuery>;
  GetUserReservations: (variables: { storeId: string }) => Promise<GetUserReservationsQuery>;
}

export interface BookingProgress {
  reservation?: PlacedReservation | Reservation;
  error?: CheckoutError;
  /** Paid, but the verdict takes longer than usual. */
  isDelayed?: boolean;
}

export interface BookingRequest {
  /** Absent while the price on screen isn't the basket's. */
  order: Order | undefined;
  customer: Customer;
  args: BookArguments;
  sdk: BookingSdk;
  memory: UnfinishedBookings;
  /** Keeps what lets a guest open the booking later. */
  keepNonce: (reservation: PlacedReservation | Reservation, nonce: string) => void;
  onProgress: (progress: BookingProgress) => void;
  /** These only look on: their failures change nothing. */
  onPlaced?: (intent: PlacedIntent) => void;
  onConfirmed?: (reservation: Reservation, about: { firstBooking: boolean }) => void;
  onFailed?: (error: CheckoutError) => void;
}

interface Environment {
  sleep: (ms: number) => Promise<void>;
  now: () => number;
  report: (error: unknown) => void;
}

interface Run extends BookingRequest {
  order: Order;
  isLeft: boolean;
  firstBooking: boolean;
}

type Placed = [UnfinishedBooking, PlacedReservation, secret: string | null | undefined];

const READ_PAUSE_MS = 1500;
const QUICK_READS = 9;
const SLOW_PAUSE_MS = 5000;
/** Looks for a booking whose reply was lost: the back end may still be at it. */
const LOOKS = 3;
/** So long may a request be on its way, also that of an app which was closed meanwhile. */
const REQUEST_MS = 30_000;
const TRIES = 3;

/**
 * Takes a basket to a paid booking, one at a time. What was begun is remembered until its end
 * has been seen, and each new booking first follows up what an earlier one has left open.
 */
export function createBookingRoad({ sleep, now, report }: Environment) {
  let current: { run: Run; result: Promise<Reservation> } | undefined;
  let placing: Promise<unknown> = Promise.resolve();

  /** A second press gets the booking that the first one began. */
  function book(request: BookingRequest): Promise<Reservation> {
    if (current && !current.run.isLeft) return current.result;
    const { order } = request;
    if (!order) return Promise.reject(new PriceNotReadyError());
    const run: Run = { ...request, order, isLeft: false, firstBooking: false };
    const result = settle(run).finally(() => {
      if (current?.run === run) current = undefined;
    });
    current = { run, result };
    return result;
  }

  /** The screen has gone: what isn't paid yet won't be, and what is gets followed up next time. */
  function leave(result: Promise<Reservation> | undefined) {
    if (current && current.result === result) current.run.isLeft = true;
  }

  async function settle(run: Run) {
    try {
      // Somebody who has left and comes back at once must not overtake the first request.
      await placing;
      return (await finishEarlier(run)) ?? (await pay(run, ...(await place(run))));
    } catch (error) {
      if (!(error instanceof IgnorableError)) {
        const failure = toCheckoutError(error, run.args.paymentMethod);
        guard(() => run.onFailed?.(failure));
        if (!run.isLeft) run.onProgress({ error: failure });
      }
      throw error;
    }
  }

  async function finishEarlier(run: Run): Promise<Reservation | undefined> {
    const { memory, args } = run;
    for (let booking of await memory.list()) {
      if (booking.isSeen) continue;
      if (!booking.reservation) {
        if (!booking.settlesItself) continue;
        const rest = booking.startedAt + REQUEST_MS - now();
        const found = await findPlaced(run, booking, LOOKS + Math.max(0, rest / READ_PAUSE_MS));
        if (!found) {
          await memory.forget(booking);
          continue;
        }
        booking = { ...booking, reservation: { id: found.id } };
        await memory.keep(booking);
      }
      const { id, secret, nonce } = booking.reservation!;
      const reservation = await patiently(run, () => read(run, id));
      if (nonce) run.keepNonce(reservation, nonce);
      if (reservation.status === "CONFIRMED") return arrive(run, booking, reservation);
      if (reservation.status !== "PROCESSING") {
        await memory.forget(booking);
        continue;
      }
      const isSameOrder = booking.order === nameOf(run) && secret && args.confirmPayment;
      if (isSameOrder) return pay(run, booking, reservation, secret);
      if (mayBePaid(booking)) return follow(run, booking, reservation);
    }
    return undefined;
  }

  /** The booking of an earlier request whose reply never came. */
  async function findPlaced(run: Run, booking: UnfinishedBooking, looks = LOOKS) {
    const { customer, args, sdk, memory } = run;
    if (customer.userId === undefined || customer.userId !== booking.userId) {
      if (args.isDespiteUnfinished) return undefined;
      throw problem(run, BookingProblem.OutcomeUnknown);
    }
    const { stay } = JSON.parse(booking.order) as Pick<Order, "stay">;
    // Whoever books the same stay twice on purpose has seen the first of them.
    const others = (await memory.list()).map(({ reservation }) => reservation?.id);
    for (let look = 1; ; look++) {
      const { user } = await patiently(run, () =>
        sdk.GetUserReservations({ storeId: booking.storeId }),
      );
      const found = user?.reservations?.edges
        ?.map((edge) => edge?.node)
        .filter((node) => !!node && isBookingOf(node, stay) && !others.includes(node.id))
        .sort((a, b) => Date.parse(b?.insertedAt ?? "") - Date.parse(a?.insertedAt ?? ""))[0];
      if (found || look >= looks) return found ?? undefined;
      await sleep(READ_PAUSE_MS);
    }
  }

  async function place(run: Run): Promise<Placed> {
    const { order, args, sdk, memory, customer } = run;
    if (customer.userId === undefined && !args.shippingContact)
      throw new Error("Invalid shippingContact");
    await checkPrice(run);
    const isConfirmable = Boolean(args.confirmPayment) || args.paymentMethod === "stripeReader";
    const booking: UnfinishedBooking = {
      order: nameOf(run),
      startedAt: now(),
      storeId: order.stay.storeId,
      userId: customer.userId,
      settlesItself: !isConfirmable || order.price.card === 0,
    };
    const earlier = await memory.list();
    await memory.keep(booking);
    stopIfLeft(run);

    const placed = (async () => {
      const intent = await placeIntent(sdk, order, customer, args);
      const { reservation, stripeIntentSecret: secret, nonce } = intent;
      const known = { ...booking, reservation: { id: reservation.id, secret, nonce } };
      if (nonce) run.keepNonce(reservation, nonce);
      await memory.keep(known);
      return { intent, known };
    })();
    placing = placed.catch(() => {});
    const hasEarlier = earlier.some(
      ({ storeId, isSeen }) => storeId === booking.storeId && !isSeen,
    );
    const reply = await placed.catch((error: unknown) => ({ error }));
    if ("error" in reply) return recover(run, booking, reply.error, hasEarlier);
    stopIfLeft(run);

    const { intent, known } = reply;
    const { reservation, stripeIntentSecret: secret } = intent;
    if (order.price.card === 0 && secret) {
      // Free no more: the request was sent twice, and the first has spent the credits.
      await memory.keep({ ...known, settlesItself: false });
      return recover(run, booking, problem(run, BookingProblem.PriceChanged), hasEarlier);
    }
    run.firstBooking = intent.firstBooking ?? false;
    guard(() => run.onPlaced?.(intent));
    return [known, reservation, secret];
  }

  /**
   * Looks for the booking of a request whose reply is lost. Browsers silently send such a request
   * again, and what the back end refuses the second one for may be the first one's booking.
   */
  async function recover(
    run: Run,
    booking: UnfinishedBooking,
    error: unknown,
    hasEarlier: boolean,
  ): Promise<Placed> {
    const { memory, customer } = run;
    const { settlesItself } = booking;
    const isRefused = isRefusal(error);
    const isHeld = isStillProcessing(error);
    const isGuest = customer.userId === undefined;
    // What nobody can confirm costs nothing, even if the request has arrived.
    if (!isHeld && (!settlesItself || (isRefused && isGuest))) {
      if (isRefused) await memory.forget(booking);
      throw error;
    }
    // A guest can't look it up, but a booking that another device pays is decided within seconds.
    const isUnpaid = isHeld && (hasEarlier || (isGuest && !settlesItself));
    const found =
      isUnpaid && !settlesItself
        ? undefined
        : await findPlaced(run, booking, isRefused ? 1 : LOOKS).catch((reason: unknown) => {
            throw reason instanceof BookingLeftError
              ? reason
              : problem(run, BookingProblem.OutcomeUnknown);
          });
    if (!found) {
      if (isRefused) await memory.forget(booking);
      throw isUnpaid ? problem(run, BookingProblem.EarlierTryUnpaid) : error;
    }
    const known = { ...booking, reservation: { id: found.id } };
    await memory.keep(known);
    if (!settlesItself && !isPaid(await patiently(run, () => read(run, found.id)))) {
      throw problem(run, BookingProblem.EarlierTryUnpaid);
    }
    return [known, found, undefined];
  }

  /** The price on screen may be minutes old, and the customer's credits spent since. */
  async function checkPrice(run: Run) {
    const { order, args, sdk } = run;
    const { generateStoragePriceQuote } = await patiently(run, () =>
      sdk.GeneratePriceQuote(order.quoteRequest),
    );
    const isShown = args.shownAmount === undefined || args.shownAmount === order.price.card;
    if (!isShown || !isEqual(priceOf(generateStoragePriceQuote), order.price)) {
      throw problem(run, BookingProblem.PriceChanged);
    }
  }

  async function pay(
    run: Run,
    booking: UnfinishedBooking,
    reservation: PlacedReservation | Reservation,
    secret: string | null | undefined,
  ): Promise<Reservation> {
    const { args, memory } = run;
    run.onProgress({ reservation });
    if (args.paymentMethod === "stripeReader") {
      await payAtReader(args, secret);
    } else if (reservation.status !== "CONFIRMED" && secret && args.confirmPayment) {
      await memory.keep({ ...booking, isPaying: true });
      stopIfLeft(run);
      const result = await args.confirmPayment(secret);
      if (result?.error) {
        await memory.keep({ ...booking, isPaying: !isCardRefused(result.error) });
        throw result.error;
      }
    }
    return follow(run, booking, reservation);
  }

  /** Reads the booking until the back end has decided. A lost read decides nothing. */
  async function follow(
    run: Run,
    booking: UnfinishedBooking,
    placed: PlacedReservation | Reservation,
  ): Promise<Reservation> {
    run.onProgress({ reservation: placed });
    for (let reads = 1; ; reads++) {
      await sleep(reads <= QUICK_READS ? READ_PAUSE_MS : SLOW_PAUSE_MS);
      stopIfLeft(run);
      const reservation = await read(run, placed.id).catch(() => undefined);
      stopIfLeft(run);
      if (reservation && reservation.status !== "PROCESSING") {
        return arrive(run, booking, reservation);
      }
      if (reads === QUICK_READS) {
        run.onProgress({ reservation: reservation ?? placed, isDelayed: true });
      }
    }
  }

  async function arrive(run: Run, booking: UnfinishedBooking, reservation: Reservation) {
    const { status, failureReason } = reservation;
    const { paymentMethod } = run.args;
    if (status === "CONFIRMED") {
      run.onProgress({ reservation });
      await run.memory.keep({ ...booking, reservation: { id: reservation.id }, isSeen: true });
      guard(() => run.onConfirmed?.(reservation, { firstBooking: run.firstBooking }));
      return reservation;
    }
    await run.memory.forget(booking);
    const failure: CheckoutError =
      status === "FAILED"
        ? {
            origin: "api",
            code: "booking_failed",
            message: failureReason || "booking failed",
            paymentMethod,
          }
        : { origin: "api", code: "timed_out", message: "Timed Out", paymentMethod };
    throw failure;
  }

  /** For reads, which do no harm twice. */
  async function patiently<Answer>(run: Run, ask: () => Promise<Answer>): Promise<Answer> {
    for (let tries = 1; ; tries++) {
      try {
        const answer = await ask();
        stopIfLeft(run);
        return answer;
      } catch (error) {
        stopIfLeft(run);
        if (tries === TRIES || isRefusal(error)) throw error;
        await sleep(READ_PAUSE_MS);
      }
    }
  }

  function guard(look: () => void) {
    try {
      look();
    } catch (error) {
      report(error);
    }
  }

  return { book, leave };
}

function stopIfLeft({ isLeft }: Run) {
  if (isLeft) throw new BookingLeftError();
}

const problem = ({ args }: Run, code: BookingProblem): CheckoutError => ({
  origin: "frontend",
  code,
  message: code,
  paymentMethod: args.paymentMethod,
});

/** Equal names: the same stay for the same person at the same price. */
function nameOf({ order, customer, args }: Run) {
  const { quoteRequest: _, ...rest } = order;
  const payer = customer.userId ?? args.shippingContact?.email;
  const { paymentMethodId, paymentReceiver } = args;
  return JSON.stringify({ ...rest, payer, paymentMethodId, paymentReceiver });
}

const isStillProcessing = (error: unknown) =>
  isQueryError(error) && getQueryErrorMessage(error) === STILL_PROCESSING;

/** By another device of the same customer: this one has lost what it takes to pay. */
const isPaid = ({ payments }: Reservation) =>
  Boolean(payments?.some((payment) => payment?.paymentProvider !== "credits"));

async function read({ sdk }: Run, id: string) {
  const { reservation } = await sdk.GetReservation({ id });
  if (!reservation) throw new Error("Invalid reservation");
  return reservation;
}

/** The issuer or the customer has said no; after any other failure money may have been taken. */
const isCardRefused = ({ declineCode, type, code }: CheckoutError) =>
  Boolean(declineCode) || type === "card_error" || code === "Canceled";
