import { isLockerProduct } from "../products/products";
import type { Basket } from "./basket";
import { DATE_TIME_FORMAT } from "./basketDates";
import { productParams } from "./basketInitializer";
import { GeocodingScope } from "./placeSearch";

interface Search {
  query: string;
  scope: GeocodingScope;
  isInitial: boolean;
  isDefault: boolean;
}

type Params = Record<string, string | number>;

/** An empty text takes a parameter away; one that isn't named stays. */
const NONE = "";

/** A position is no place that a later screen could look up again. */
const positions = [GeocodingScope.Geolocation, GeocodingScope.GeoIp, GeocodingScope.Area];

/** What the route must say for the next screen to build the same basket. */
export function toRouteParams(basket: Basket, search: Search): Params {
  const params: Params = basket.couponCode
    ? { couponCode: basket.couponCode, coupon: NONE }
    : { couponCode: NONE };
  if (!search.isInitial && !search.isDefault && search.query) {
    params.query = positions.includes(search.scope) ? NONE : search.query;
  }
  if (basket.isLoading) return params;

  params.bags = basket.hasChangedBags ? basket.bags : NONE;
  for (const [name, type] of Object.entries(productParams)) {
    // Lockers that came with the route stay there until the customer changes them.
    if (isLockerProduct({ type }) && !basket.hasChangedProducts) continue;
    const line = basket.products.find((product) => product.type === type);
    params[name] = basket.hasChangedProducts ? (line?.quantity ?? NONE) : NONE;
  }
  const isChosen = basket.hasChangedDates && !basket.hasDefaultDatesFromStoreHours;
  params.from = isChosen ? basket.checkIn.toFormat(DATE_TIME_FORMAT) : NONE;
  params.to = isChosen ? basket.checkOut.toFormat(DATE_TIME_FORMAT) : NONE;
  return params;
}

/** What differs from the route: writing equal values would only set the readers off again. */
export function changedParams(params: Params, route: Record<string, unknown>): Params {
  return Object.fromEntries(
    Object.entries(params).filter(([name, value]) => String(route[name] ?? NONE) !== String(value)),
  );
}

/** The screen before has left the basket as this route would build it. */
export function isInRoute(basket: Basket, search: Search, route: Record<string, unknown>) {
  // The basket never writes these: they come with links.
  const isLinked =
    Boolean(route.coupon) ||
    route.reservationSource !== basket.reservationSource ||
    (!basket.hasChangedProducts &&
      Object.entries(productParams).some(
        ([name, type]) => isLockerProduct({ type }) && route[name],
      ));
  if (basket.isLoading || isLinked) return false;
  return Object.keys(changedParams(toRouteParams(basket, search), route)).length === 0;
}
