import { DateTime } from "luxon";

import { judgeStay, type ProductType, type Store } from "../world";
import {
  couponDiscount,
  creditsIn,
  judgeCoupon,
  standingCoupon,
  type CouponStatus,
} from "./coupons";
import { Refusal } from "./refusal";
import type {
  Backend,
  Caller,
  Item,
  PaymentSource,
  PricedItem,
  Reservation,
  ReservationSource,
} from "./types";

export type StayRequest = {
  storeId?: string | null;
  /** Times on the store's clock, or with an offset. */
  checkIn?: string | null;
  checkOut?: string | null;
  products?: readonly Item[] | null;
  /** The number of standard bags. Only used if there are no `products`. */
  bags?: number | null;
  couponCode?: string | null;
  useCredits?: boolean | null;
  waiveServiceFee?: boolean | null;
  source?: ReservationSource | null;
};

export type Quote = {
  store: Store;
  checkInDate: string;
  checkOutDate: string;
  bags: number;
  couponCode: string | null;
  couponStatus: CouponStatus | null;
  currency: string;
  discount: number;
  numberOfDays: number;
  nonBillableDays: number;
  paymentBreakdown: { amount: number; source: PaymentSource }[];
  refundBreakdown: {
    amount: number;
    destination: "CARD" | "CREDITS";
    payment: { brand: string; last4: string } | null;
  }[];
  pricePerBag: number;
  serviceFee: number;
  serviceFeePerBag: number;
  serviceFeePerBagNotWaived: number;
  reservationSource: ReservationSource;
  subTotal: number;
  total: number;
  products: (PricedItem & { dimensions: string | null })[];
};

export function findStore(backend: Backend, id: string | null | undefined): Store {
  const store = backend.world.storeById.get(id ?? "");
  if (!store || store.listing === "delisted") throw new Refusal("store_not_found");
  return store;
}

/** Reads a time, and returns it in the store's time zone. */
export function inStoreZone(store: Store, text: string | null | undefined): DateTime {
  const time = DateTime.fromISO(text ?? "", { zone: store.city.timezone });
  if (!time.isValid) throw new Refusal("invalid_dates");
  return time;
}

export const toText = (time: DateTime) => time.toISO({ suppressMilliseconds: true }) ?? "";

/**
 * Counts each 24 hours that have begun. The app says "per day" for shops, and "24h" for kiosks and
 * lockers.
 */
export const countDays = (checkIn: DateTime, checkOut: DateTime) =>
  Math.max(1, Math.ceil(checkOut.diff(checkIn, "days").days));

type TakenItems = Partial<Record<ProductType, number>>;

/** Counts the items of each type that other bookings keep in the store during the stay. */
function takenDuring(
  backend: Backend,
  storeId: string,
  checkIn: DateTime,
  checkOut: DateTime,
  isLeftOut: (reservation: Reservation) => boolean = () => false,
): TakenItems {
  const taken: TakenItems = {};
  for (const each of backend.reservations.values()) {
    if (each.store.id !== storeId || isLeftOut(each) || !holdsSpace(each)) continue;
    if (
      Date.parse(each.checkInDate) < checkOut.toMillis() &&
      Date.parse(each.checkOutDate) > checkIn.toMillis()
    )
      for (const { type, quantity } of each.products) taken[type] = (taken[type] ?? 0) + quantity;
  }
  return taken;
}

const countOf = (taken: TakenItems) =>
  Object.values(taken).reduce((sum, quantity) => sum + quantity, 0);

export const itemsBooked = (...stay: Parameters<typeof takenDuring>) =>
  countOf(takenDuring(...stay));

export const holdsSpace = ({ status, checkedOutAt }: Reservation) =>
  (status === "CONFIRMED" || status === "PROCESSING") && !checkedOutAt;

const isUnpaid = ({ status, readsLeft }: Reservation) =>
  status === "PROCESSING" && readsLeft === null;

/** Returns the fee for an item: about a third of its price, in steps of 10 hundredths. */
const feeFor = (price: number) => Math.round((price * 0.3) / 10) * 10;

export function quoteStay(
  backend: Backend,
  caller: Caller,
  request: StayRequest,
  options: {
    accountId?: string;
    /** The booking that is being changed. Its own bags take up no extra room. */
    editing?: Reservation;
  } = {},
): Quote {
  const store = findStore(backend, request.storeId);
  const source = request.source ?? "ONLINE";
  const { editing } = options;
  const checkIn = inStoreZone(store, request.checkIn);
  const checkOut = inStoreZone(store, request.checkOut);
  const wanted = (request.products ?? []).filter(({ quantity }) => quantity > 0);
  const standard = store.products.find(({ type }) => type === "BAG_STANDARD") ?? store.products[0];
  const items: Item[] =
    wanted.length || !standard
      ? wanted
      : [{ type: standard.type, quantity: Math.max(1, request.bags ?? 1) }];
  const bags = items.reduce((sum, { quantity }) => sum + quantity, 0);

  if (source === "PARTNER_ACQUIRED" && !store.partnershipInfo)
    throw new Refusal("partnership_info_required");
  if (store.excludedReservationSources.includes(source.toLowerCase()))
    throw new Refusal("invalid_reservation_source");
  const now = backend.clock.now();
  const accountId = options.accountId ?? caller.account?.id;
  const taken = takenDuring(
    backend,
    store.id,
    checkIn,
    checkOut,
    // Whoever goes on with an interrupted payment must still get its price at a full store.
    (each) => each.id === editing?.id || (each.accountId === accountId && isUnpaid(each)),
  );
  const refusal = judgeStay(store, {
    checkIn: toText(checkIn),
    checkOut: toText(checkOut),
    items: bags,
    booked: countOf(taken),
    // A stay that has already begun can still be made longer.
    now: new Date(editing ? Math.min(now, checkIn.toMillis()) : now),
  });
  if (refusal) throw new Refusal(refusal);
  // Check each size on its own: a free small door is of no use for large bags.
  for (const { type, quantity } of items) {
    const doors = store.compartments[type];
    if (doors !== undefined && quantity + (taken[type] ?? 0) > doors)
      throw new Refusal("out_of_capacity");
  }

  const numberOfDays = countDays(checkIn, checkOut);
  const nonBillableDays =
    source === "PARTNER_ACQUIRED"
      ? Math.min(store.partnershipInfo?.freeDays ?? 0, numberOfDays)
      : 0;
  const isFeeFree = nonBillableDays > 0 && !store.partnershipInfo?.keepsFee;
  const feeWaived = Boolean(request.waiveServiceFee) || isFeeFree;
  const products = items.map(({ type, quantity }) => {
    const offer = store.products.find((product) => product.type === type);
    if (!offer) throw new Refusal("product_not_available");
    return {
      type,
      quantity,
      price: offer.price,
      dimensions: offer.dimensions,
      serviceFee: feeWaived ? 0 : feeFor(offer.price) * quantity,
      subTotal: offer.price * quantity * (numberOfDays - nonBillableDays),
    };
  });
  const [first] = products;
  const pricePerBag = products.length === 1 && first ? first.price : store.price;
  const subTotal = products.reduce((sum, product) => sum + product.subTotal, 0);
  const serviceFee = products.reduce((sum, product) => sum + product.serviceFee, 0);
  const currency = store.city.currency;

  const couponCode = request.couponCode?.trim() || (editing ? null : standingCoupon(store));
  const isKept = Boolean(editing?.couponCode && editing.couponCode === couponCode?.toUpperCase());
  const couponStatus =
    couponCode &&
    (isKept
      ? "VALID"
      : judgeCoupon(backend, couponCode, {
          store,
          source,
          caller,
          accountId: options.accountId,
          subTotal,
          days: numberOfDays,
          quantities: items.map(({ quantity }) => quantity),
        }));
  const discount =
    couponCode && couponStatus === "VALID" ? couponDiscount(backend, couponCode, subTotal) : 0;
  const total = subTotal + serviceFee - discount;
  const credits = request.useCredits
    ? Math.min(total, Math.max(0, creditsIn(caller.account, currency)))
    : 0;

  return {
    store,
    checkInDate: toText(checkIn),
    checkOutDate: toText(checkOut),
    bags,
    couponCode,
    couponStatus: couponStatus || null,
    currency,
    discount,
    numberOfDays,
    nonBillableDays,
    paymentBreakdown: [
      ...(credits ? [{ amount: credits, source: "CREDITS" as const }] : []),
      { amount: total - credits, source: "CARD" },
    ],
    refundBreakdown: [],
    pricePerBag,
    serviceFee,
    serviceFeePerBag: bags ? Math.round(serviceFee / bags) : 0,
    serviceFeePerBagNotWaived: feeFor(pricePerBag),
    reservationSource: source,
    subTotal,
    total,
    products,
  };
}

export const amountFrom = (quote: Quote, source: PaymentSource) =>
  quote.paymentBreakdown.find((entry) => entry.source === source)?.amount ?? 0;
