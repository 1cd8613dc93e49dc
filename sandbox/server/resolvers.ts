/*
 * Answers the fields of a GraphQL schema for a luggage storage sandbox, covering store search,
 * quotes, sign-in, payment methods and reservations. Resolvers sit in two tables, one for queries
 * and one for mutations. They look up the caller, account, store or reservation, hand the work to
 * the imported modules and shape the reply. State lives on the backend in the context, so what one
 * mutation changes there a later query can read. Fields without an implementation are added to the
 * tables as refusals, and only then are both tables wrapped with the stale token check and
 * exported.
 */
import {
  lockerAvailability,
  lookUpStore,
  nearbyPois,
  reviewsOf,
  searchNearby,
  toStorageSpot,
  type Coordinates,
  type ProductType,
  type StoreFilter,
} from "../world";
import {
  deleteAccount,
  findByEmail,
  findByPhone,
  refreshTokens,
  register,
  sendEmailCode,
  sendPhoneCode,
  signInByEmail,
  signInByPhone,
  signInBySocial,
  updateAccount,
  type ProfileChanges,
} from "./accounts";
import {
  cancelReservation,
  editReservation,
  moveReservation,
  reconcile,
  refundFor,
} from "./changes";
import { pageInfo, positionAfter, toConnection, type Page } from "./connection";
import { redeemCoupon } from "./coupons";
import { send } from "./outbox";
import { findStore, holdsSpace, inStoreZone, itemsBooked, quoteStay } from "./pricing";
import { toReservationRecord, toUserRecord } from "./records";
import { Refusal } from "./refusal";
import {
  changeableReservation,
  checkIn,
  checkOut,
  holdsNonce,
  isOwner,
  placeReservation,
  readReservation,
  resendConfirmation,
  type Placed,
  type PlaceRequest,
} from "./reservations";
import type { Account, Backend, Caller, Item, RefundPolicy, ReservationSource } from "./types";

/**
 * Handed to the resolvers with each call. The backend holds the shared state, while the caller
 * describes who is asking and may have no account.
 */
export type Context = {
  backend: Backend;
  caller: Caller;
  /** The request carries a sign-in token that no longer counts. */
  hasStaleToken: boolean;
};

// The schema has checked the arguments before a resolver sees them.
type Resolver = (args: any, context: Context) => unknown;

/**
 * One object shared by many replies, so treat it as read-only: a field written to it would show up
 * in the answers of unrelated mutations. To add fields, spread it into a new object as
 * authenticateWithEmail does.
 */
const done = { status: "success" };

/**
 * Throws instead of returning nothing, so resolvers can use the result without a null check. It
 * hands back the caller's account object itself, not a copy, and resolvers such as setupPaypal
 * write straight to it.
 */
function signedIn({ caller }: Context): Account {
  if (!caller.account) throw new Refusal("unauthorized");
  return caller.account;
}

/** Searches ask about many stores, few of which have a booking at all. */
function bookedAt(backend: Backend, filter: StoreFilter | null | undefined) {
  // The one pass over all reservations happens here, before the function is returned. Stores
  // outside this set then answer 0 from a set lookup, without the costlier count in itemsBooked.
  // The set is a snapshot, so build a new function for each request rather than keeping one across
  // changes.
  const busy = new Set<string>();
  for (const each of backend.reservations.values()) if (holdsSpace(each)) busy.add(each.store.id);
  // Stands in for a missing check-in or check-out date. With neither given, both ends of the
  // counted period are the same moment.
  const now = backend.clock.date().toISOString();
  return (storeId: string) => {
    // Gives false for a store without bookings and undefined for an id the world does not know.
    // Both end in a count of 0.
    const store = busy.has(storeId) && backend.world.storeById.get(storeId);
    if (!store) return 0;
    const from = inStoreZone(store, filter?.checkInDate ?? now);
    return itemsBooked(backend, storeId, from, inStoreZone(store, filter?.checkOutDate ?? now));
  };
}

type StoreArgs = {
  id?: string | null;
  coordinates?: Coordinates | null;
  filter?: StoreFilter | null;
  language?: string | null;
};

/**
 * Serves both the store and walkInStore fields. The store is looked up first, then paired with its
 * booked count for the dates in the filter, and the resulting hit is turned into the reply in the
 * wanted language.
 */
function readStore({ id, coordinates, filter, language }: StoreArgs, { backend }: Context) {
  const store = findStore(backend, id);
  const now = backend.clock.date();
  const hit = lookUpStore(store, { coordinates, filter, now, bookedAt: bookedAt(backend, filter) });
  return toStorageSpot(hit, language);
}

type QuoteArgs = {
  storeId: string;
  bags?: number;
  checkInDateNaive: string;
  checkOutDateNaive: string;
  couponCode?: string | null;
  useCredits?: boolean | null;
  waiveServiceFee?: boolean | null;
  reservationSource?: ReservationSource | null;
  products?: Item[] | null;
};

/**
 * The booking input as the schema names it. Only the two dates and the source differ from
 * PlaceRequest, and toPlaceRequest renames them.
 */
type Stay = Omit<PlaceRequest, "checkIn" | "checkOut"> & {
  checkInDate?: string | null;
  checkOutDate?: string | null;
  reservationSource?: ReservationSource | null;
};

/**
 * The three renamed fields are taken out of the rest, so the result does not carry them under both
 * names. Everything else passes through unchanged, and a missing date stays missing.
 */
const toPlaceRequest = ({ checkInDate, checkOutDate, reservationSource, ...rest }: Stay) => ({
  ...rest,
  checkIn: checkInDate,
  checkOut: checkOutDate,
  source: reservationSource,
});

/**
 * The record must come after the spread, because it replaces the raw reservation held under the
 * same key.
 */
const toPlaceResult = (backend: Backend, placed: Placed) => ({
  ...placed,
  reservation: toReservationRecord(backend, placed.reservation),
});

type ReviewArgs = {
  storeId?: string | null;
  orderBy?: { field?: string | null; direction?: string | null }[] | null;
  first: number;
  after?: string | null;
  minRating?: number | null;
  withFeedback?: boolean | null;
};

function readReviews(args: ReviewArgs, { backend }: Context) {
  // filter makes a new array, which lets the sort below work in place without reordering the list
  // that reviewsOf returned. A missing minRating counts as 0. With minRating 4 and withFeedback
  // true, a 5 star review with empty feedback is dropped and a 4 star one with text stays.
  const reviews = reviewsOf(findStore(backend, args.storeId), backend.clock.date()).filter(
    ({ rating, feedback }) =>
      rating >= (args.minRating ?? 0) && (!args.withFeedback || Boolean(feedback)),
  );
  // Turns each sort field into a number so that two reviews can be subtracted. An unknown field
  // gives 0 for both, which makes it a tie and passes the decision to the next order.
  const value = (review: (typeof reviews)[number], field: string | null | undefined) => {
    if (field === "RATING") return review.rating;
    if (field === "COMPLETED_AT") return Date.parse(review.completedAt);
    return field === "RELEVANCE" ? review.relevance : 0;
  };
  const orders = args.orderBy ?? [];
  // The first order with a difference decides and later ones only break ties. For ratings 3 and 5
  // the difference is -2: ASC returns -2 and puts the 3 first, while every other direction, a
  // missing one included, returns 2 and puts the 5 first. Full ties keep their earlier order, as
  // the sort is stable.
  reviews.sort((a, b) => {
    for (const { field, direction } of orders) {
      const difference = value(a, field) - value(b, field);
      if (difference) return direction === "ASC" ? difference : -difference;
    }
    return 0;
  });
  // Paging comes last, so first and after apply to the filtered and sorted list. A client must
  // repeat the same filter and orders for its cursor to keep its meaning.
  return toConnection(reviews, args);
}

const queries: Record<string, Resolver> = {
  user: (_, context) => toUserRecord(context.backend, signedIn(context)),
  isUserRegistered: ({ email, phone }, { backend }) =>
    Boolean(findByEmail(backend, email) ?? findByPhone(backend, phone)),
  supportConversations: () => [],
  aggregateRating: (_, { backend }) => backend.world.aggregateRating,
  getLockerAvailability: ({ id }, { backend }) => {
    const store = findStore(backend, id);
    // Counts lockers, not reservations: one booking with two lockers of a type adds 2 to that
    // type. Types nobody holds are absent from the object rather than 0.
    const taken: Partial<Record<ProductType, number>> = {};
    for (const each of backend.reservations.values())
      if (each.store.id === store.id && holdsSpace(each))
        for (const { type } of each.lockers) taken[type] = (taken[type] ?? 0) + 1;
    return lockerAvailability(store, taken);
  },
  deepLink: ({ path, attributionParams }, { backend }) => {
    const link = new URL(path, backend.appUrl);
    const { utmSource, utmMedium, utmCampaign } = attributionParams;
    // Null or missing parameters are skipped, while an empty string is still written. set replaces
    // a parameter of the same name, so a path ending in ?utm_source=a with utmSource b yields
    // utm_source=b.
    for (const [name, value] of Object.entries({
      utm_source: utmSource,
      utm_medium: utmMedium,
      utm_campaign: utmCampaign,
    }))
      if (typeof value === "string") link.searchParams.set(name, value);
    return link.href;
  },
  stores: (
    args: StoreArgs & Page & { ids?: string[] | null; distance?: number | null },
    { backend },
  ) => {
    const { ids, coordinates, filter, distance, first, after, language } = args;
    // The offset is needed twice, to start the search and to describe the page. With 20 skipped
    // and 10 hits found, pageInfo receives 20, 10 and whether more follow.
    const skip = positionAfter(after);
    const { hits, hasMore } = searchNearby(backend.world, {
      ids,
      coordinates,
      filter,
      distance,
      first,
      skip,
      bookedAt: bookedAt(backend, filter),
      now: backend.clock.date(),
    });
    return {
      edges: hits.map((hit) => ({ node: toStorageSpot(hit, language) })),
      pageInfo: pageInfo(skip, hits.length, hasMore),
    };
  },
  store: readStore,
  walkInStore: readStore,
  // nearbyPois already applies the limit, 20 when none is given, so toConnection gets no paging
  // arguments.
  pois: ({ coordinates, first }, _) => toConnection(nearbyPois(coordinates, first ?? 20), {}),
  reservation: ({ id }, { backend }) => toReservationRecord(backend, readReservation(backend, id)),
  reservations: ({ reservationIds }, { backend, caller }) =>
    (reservationIds as string[]).flatMap((id) => {
      const reservation = backend.reservations.get(id);
      const isAllowed =
        reservation && (holdsNonce(caller, reservation) || isOwner(caller.account, reservation));
      return isAllowed ? [toReservationRecord(backend, reservation)] : [];
    }),
  generateStoragePriceQuote: (args: QuoteArgs, { backend, caller }) =>
    quoteStay(backend, caller, {
      ...args,
      checkIn: args.checkInDateNaive,
      checkOut: args.checkOutDateNaive,
      source: args.reservationSource,
    }),
  generateReconciledStoragePriceQuote: (
    args: QuoteArgs & { reservationId: string },
    { backend, caller },
  ) =>
    reconcile(backend, caller, changeableReservation(backend, caller, args.reservationId), {
      ...args,
      checkIn: args.checkInDateNaive,
      checkOut: args.checkOutDateNaive,
    }),
  refundBreakdown: ({ id, reason, preferredPolicy }, { backend, caller }) =>
    refundFor(backend, changeableReservation(backend, caller, id), reason, preferredPolicy),
  reviews: readReviews,
};

const mutations: Record<string, Resolver> = {
  authenticateWithPhone: ({ input }, { backend }) => {
    sendPhoneCode(backend, input.phone);
    return done;
  },
  // The fields from sendEmailCode are spread last, so they win over those of the shared reply if
  // names clash.
  authenticateWithEmail: ({ input }, { backend }) => ({
    ...done,
    ...sendEmailCode(backend, input),
  }),
  authenticateWithSocial: ({ input }, { backend }) => ({ data: signInBySocial(backend, input) }),
  verifyPhoneCode: ({ input }, { backend }) => ({ data: signInByPhone(backend, input) }),
  verifyEmailCode: ({ input }, { backend }) => ({ data: signInByEmail(backend, input) }),
  refreshToken: ({ input }, { backend }) => ({ data: refreshTokens(backend, input.refreshToken) }),
  registerUser: ({ input }, { backend }) => ({ data: register(backend, input) }),
  updateUser: ({ input }, context) => ({ data: updateUser(input, context) }),
  registerDeviceToken: ({ input }, context) => {
    const { deviceTokens } = signedIn(context);
    // A missing or already known token still reports success, so a client can register repeatedly
    // without creating duplicates.
    if (input.deviceToken && !deviceTokens.includes(input.deviceToken))
      deviceTokens.push(input.deviceToken);
    return done;
  },
  deleteUser: (_, context) => {
    deleteAccount(signedIn(context));
    return done;
  },
  requestAppLinkText: ({ input }, { backend }) => {
    if (!input.phone) throw new Refusal("invalid_destination");
    const link = backend.appUrl;
    send(backend, { to: input.phone, kind: "app-link", text: "Get the Tarvik app", link });
    return done;
  },
  subscribeNewsletter: ({ input }, { backend }) => {
    if (!input.email) throw new Refusal("invalid_email");
    backend.newsletter.add(input.email);
    return done;
  },
  unsubscribeNewsletter: ({ input }, { backend }) => {
    if (!input.email) throw new Refusal("invalid_email");
    backend.newsletter.delete(input.email);
    return done;
  },
  generatePaymentMethodSetupIntent: (_, context) => {
    const { random, intents } = context.backend;
    const clientSecret = `seti_${random.text(20)}_secret_${random.text(20)}`;
    // signedIn runs while this entry is being built, before set is called, so a caller without an
    // account is refused and no intent is stored.
    intents.set(clientSecret, {
      kind: "setup",
      accountId: signedIn(context).id,
      status: "open",
    });
    return { clientSecret };
  },
  removePaymentMethod: ({ input }, context) => {
    const account = signedIn(context);
    const { paymentMethodId } = input;
    const isPaypal = paymentMethodId === "paypal" && account.hasPaypal;
    const rest = account.cards.filter(({ id }) => id !== paymentMethodId);
    // An unchanged card count means no card had this id. With two cards, a match leaves one and
    // goes on, while no match leaves two and is refused unless the id was the linked PayPal. The
    // check comes before both writes, so a refusal leaves the account as it was.
    if (!isPaypal && rest.length === account.cards.length)
      throw new Refusal("payment_method_not_found");
    if (isPaypal) account.hasPaypal = false;
    account.cards = rest;
    return done;
  },
  setupPaypal: ({ input }, context) => {
    const account = signedIn(context);
    const { usedPaypalNonces } = context.backend;
    if (!input.paypalPaymentMethodNonce) throw new Refusal("paypal_nonce_missing");
    if (usedPaypalNonces.has(input.paypalPaymentMethodNonce))
      throw new Refusal("paypal_nonce_already_used");
    // Recorded only after both checks pass. The set belongs to the backend, not the account, so a
    // nonce spent by one account is refused for the others too.
    usedPaypalNonces.add(input.paypalPaymentMethodNonce);
    account.hasPaypal = true;
    return done;
  },
  redeemCoupon: ({ input }, context) => ({
    status: redeemCoupon(context.backend, signedIn(context), input.couponCode ?? ""),
  }),
  placeReservationIntent: ({ input }, { backend, caller }) =>
    toPlaceResult(backend, placeReservation(backend, caller, toPlaceRequest(input))),
  placeGuestReservationIntent: ({ input }, { backend, caller }) => {
    // The guest input nests the stay under reservation and the contact under user. Both are lifted
    // out so that payment and stay fields can be merged into one flat request, where a stay field
    // wins over a payment field of the same name.
    const { reservation, user, ...payment } = input;
    const request = toPlaceRequest({ ...payment, ...reservation });
    // useCredits follows the spread so that it is false whatever the input says. A missing user
    // becomes an empty guest object.
    return toPlaceResult(
      backend,
      placeReservation(backend, caller, { ...request, useCredits: false, guest: user ?? {} }),
    );
  },
  editReservation: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    editReservation(backend, caller, reservation, {
      checkIn: input.checkInDate,
      checkOut: input.checkOutDate,
      products: input.products,
      useCredits: true,
    });
    // Built after the edit from the same reservation object, so the reply shows what the edit
    // wrote into it.
    return { reservation: toReservationRecord(backend, reservation), nonce: reservation.nonce };
  },
  cancelReservation: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    const policy = input.preferredPolicy as RefundPolicy | null | undefined;
    cancelReservation(backend, reservation, input.reason ?? "OTHER", policy);
    return { data: toReservationRecord(backend, reservation) };
  },
  resendConfirmationEmail: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    resendConfirmation(backend, reservation, input.email);
    return done;
  },
  moveReservationToAnotherStore: ({ input }, { backend, caller }) => {
    const old = changeableReservation(backend, caller, input.reservationId);
    const reason = input.reason ?? "OTHER";
    const moved = moveReservation(backend, caller, old, input.newStoreId, reason);
    // Both values come from the reservation that moveReservation returned, not from the old one,
    // so the client must go on with this nonce.
    return { reservation: toReservationRecord(backend, moved), nonce: moved.nonce };
  },
  checkInReservation: ({ id }, { backend, caller }) => {
    checkIn(backend, changeableReservation(backend, caller, id), "CUSTOMER");
    return done;
  },
  checkOutReservation: ({ id }, { backend, caller }) => {
    checkOut(backend, changeableReservation(backend, caller, id));
    return done;
  },
};

/** A guest may correct the contact of a booking with its nonce; it never touches an account. */
function updateUser(
  input: ProfileChanges & { reservationId?: string | null; nonce?: string | null },
  context: Context,
) {
  const { backend, caller } = context;
  // Separates the two lookup fields from the profile fields, so they are not passed to
  // updateAccount as changes.
  const { reservationId, nonce, ...changes } = input;
  // A signed-in caller always updates the account, even when a reservation id and nonce were sent
  // along.
  if (caller.account) {
    updateAccount(backend, caller.account, changes);
    return toUserRecord(backend, caller.account);
  }
  // A copy, so the nonce from the input counts for this lookup only and the caller in the context
  // keeps its own. Without one in the input, the caller's nonce is used.
  const withNonce = { ...caller, nonce: nonce ?? caller.nonce };
  const reservation = changeableReservation(backend, withNonce, reservationId);
  // Only these five fields are copied to the contact. Null or missing values leave the old one in
  // place, so null cannot clear a field, whereas an empty string does overwrite it.
  for (const key of ["email", "firstName", "lastName", "phone", "locale"] as const)
    if (changes[key] != null) reservation.contact[key] = changes[key];
  return toReservationRecord(backend, reservation).user;
}

/** What the screens of later work will ask for. */
const NOT_PLAYED_YET: Readonly<Record<string, string>> = {
  generateStripeTerminalConnectionToken: "the kiosk",
  tipReservation: "tips",
  rebookLargerLockerCompartment: "lockers",
  lockerDropOff: "lockers",
  lockerPickup: "lockers",
  validateUserDropOffFeedback: "lockers",
  reportPartnerAskedCash: "support",
  saveProofPicture: "support",
  saveBagPicture: "bag pictures",
  deleteBagPicture: "bag pictures",
  startReservationChat: "the store chat",
  createReservationConversation: "support",
  completeReview: "writing reviews",
};

/**
 * The refusal is thrown when the field is asked for, not when the table is filled, so the other
 * fields keep working. For tipReservation the message reads: The sandbox does not play tips yet,
 * so "tipReservation" has no answer.
 */
const refusing = (field: string, area: string): Resolver => {
  const message = `The sandbox does not play ${area} yet, so "${field}" has no answer.`;
  return () => {
    throw new Refusal(message);
  };
};

// The name prefix picks the table: generateStripeTerminalConnectionToken becomes a query and the
// other entries become mutations. The assignment overwrites a resolver of the same name, so remove
// a field from the list once it is implemented above.
for (const [field, area] of Object.entries(NOT_PLAYED_YET))
  (field.startsWith("generate") ? queries : mutations)[field] = refusing(field, area);

/**
 * Wraps every resolver in a table and drops the parent value that GraphQL passes first. It copies
 * the entries present at the time of the call, so a resolver added to the table later would not be
 * reachable.
 */
const guarded = (resolvers: Record<string, Resolver>) =>
  Object.fromEntries(
    Object.entries(resolvers).map(([field, resolve]) => [
      field,
      (_: unknown, args: unknown, context: Context) => {
        // refreshToken is exempt because it is how a client with a stale token gets new ones. All
        // other fields refuse, even those that need no account, so the client learns that its
        // token no longer counts.
        if (context.hasStaleToken && field !== "refreshToken") throw new Refusal("unauthorized");
        return resolve(args, context);
      },
    ]),
  );

export const resolvers = { Query: guarded(queries), Mutation: guarded(mutations) };
