import { ProductType, ReservationSource } from "@/api/enums";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Datadog } from "@tarvik/datadog/datadog";
import type { RouteParams } from "@tarvik/navigation/useRouteParams";
import { isInEnum } from "@tarvik/utils/isInEnum";

import { getTotalProductAmount, lockerParams } from "../products/products";
import type { Basket, BasketProduct, BasketUpdates } from "./basket";
import {
  datesBy,
  getDefaultDates,
  nowAnywhere,
  readNamedStay,
  readRouteDate,
  type StayDates,
} from "./basketDates";
import type { ReferralCodes } from "./referralCodes";

export interface BasketOrigin {
  params: RouteParams;
  codes: ReferralCodes;
  /** Wins over all other sources. */
  initialValue?: Basket | BasketUpdates;
  userId?: string | null;
  /** The loyalty coupon of the signed-in customer. */
  userCoupon?: { coupon?: { code?: string | null } | null } | null;
}

const DEFAULT_BAGS = 2;

export const getDefaultProducts = (standard = DEFAULT_BAGS): BasketProduct[] => [
  { type: ProductType.BagStandard, quantity: standard },
  { type: ProductType.BagCompact, quantity: 0 },
];

const toCount = (value: unknown) =>
  typeof value === "number" && Number.isInteger(value) && value >= 0 ? value : undefined;

const toText = (value: unknown) =>
  typeof value === "string" || typeof value === "number" ? String(value) : "";

function readDates(params: RouteParams, defaults: StayDates): StayDates | undefined {
  const { from, to, locationId } = params;
  const checkOut = readRouteDate(to);
  // A stay that has begun goes on from now. If the address names a store, its clock will tell when
  // that is. A search may find no store, and then has only the device's clock.
  const now = locationId ? nowAnywhere() : defaults.checkIn;
  const checkIn = readRouteDate(from) ?? now;
  return checkOut && checkOut >= checkIn ? { checkIn, checkOut } : undefined;
}

function readProducts(params: RouteParams) {
  const bags = toCount(params.bags) || undefined;
  const lockers = Object.entries(lockerParams)
    .map(([name, type]) => ({ type, quantity: toCount(params[name]) ?? 0 }))
    .filter(({ quantity }) => quantity > 0);
  const standard = toCount(params.standardBags) ?? bags;
  const compact = toCount(params.compactBags);
  const oddsize = toCount(params.oddsizeBags);
  const hasBags = [standard, compact, oddsize].some((count) => count !== undefined);
  const products: BasketProduct[] = lockers.length
    ? lockers
    : [
        { type: ProductType.BagStandard, quantity: standard ?? DEFAULT_BAGS },
        { type: ProductType.BagCompact, quantity: compact ?? 0 },
        { type: ProductType.BagOddsize, quantity: oddsize ?? 0 },
      ];
  return {
    // The price depends on `bags` and on `products`, so the two must always agree.
    bags: getTotalProductAmount(products),
    products,
    hasChangedBags: bags !== undefined,
    hasChangedProducts: hasBags,
  };
}

/** The basket that a screen's route and the customer's codes describe. */
export function basketInitializer(origin: BasketOrigin): Basket {
  const { params, codes, initialValue, userId, userCoupon } = origin;
  void Datadog.addAction("[Basket] basketInitializer", { ...origin });
  const referralCode = codes.referral ?? "";
  const rwgToken = codes.rwgToken ?? "";
  if (userId) Analytics.identify(userId, { referralCode, rwgToken });

  const defaultDates = getDefaultDates();
  const chosenDates = readDates(params, defaultDates);
  if (chosenDates) {
    Analytics.track(InteractionEvents.LoadedDatesFromParams, { loadedFrom: true, loadedTo: true });
  }
  const { checkIn, checkOut } = chosenDates ?? defaultDates;
  const products = readProducts(params);
  if (!checkIn.isValid || !checkOut.isValid) {
    void Datadog.addError("[basketInitializer] Invalid check-in or checkout date", {
      checkIn: checkIn.toISO(),
      checkOut: checkOut.toISO(),
      userValues: { ...chosenDates, ...products },
      defaultDates,
      params,
    });
  }

  const { reservationSource } = params;
  return {
    ...products,
    ...datesBy(chosenDates ? "customer" : "clock", { checkIn, checkOut }),
    readStay: readNamedStay(params),
    couponCode:
      toText(params.couponCode) ||
      toText(params.coupon) ||
      userCoupon?.coupon?.code ||
      (codes.coupon ?? "").toUpperCase(),
    referralCode,
    rwgToken,
    useTarvikCredits: false,
    waiveServiceFee: false,
    reservationSource: isInEnum(ReservationSource, reservationSource)
      ? reservationSource
      : undefined,
    isLoading: false,
    ...initialValue,
  };
}
