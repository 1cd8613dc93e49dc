import { GeocodingScope, isPlaceFound, type PlaceSearch } from "@/features/places";

import { isLockerProduct, productParams } from "../products/products";
import type { Basket } from "./basket";
import { DATE_TIME_FORMAT } from "./basketDates";

type Params = Record<string, string | number>;

/** An empty text removes a parameter from the route. Parameters that aren't named stay. */
const NONE = "";

/** For these, the query is a position, which a later screen couldn't search for as a place. */
const positions = [GeocodingScope.Geolocation, GeocodingScope.GeoIp];

/** The name by which a later screen finds the place again. An area of the map is found by its town. */
function toPlaceName({ query, searchResult: { scope, city, country } }: PlaceSearch) {
  if (scope === GeocodingScope.Area) return city && [city, country].filter(Boolean).join(", ");
  return positions.includes(scope) ? NONE : query;
}

/** What the route must say for the next screen to build the same basket. */
export function toRouteParams(basket: Basket, search: PlaceSearch): Params {
  const params: Params = basket.couponCode
    ? { couponCode: basket.couponCode, coupon: NONE }
    : { couponCode: NONE };
  if (isPlaceFound(search) && search.query) {
    params.query = toPlaceName(search);
  }
  if (basket.isLoading) return params;

  params.bags = basket.hasChangedBags ? basket.bags : NONE;
  for (const [name, type] of Object.entries(productParams)) {
    // Lockers that came with the route stay there until the customer changes them.
    if (isLockerProduct({ type }) && !basket.hasChangedProducts) continue;
    const line = basket.products.find((product) => product.type === type);
    params[name] = basket.hasChangedProducts ? (line?.quantity ?? NONE) : NONE;
  }
  const { hasChangedDates, checkIn, checkOut } = basket;
  params.from = hasChangedDates ? checkIn.toFormat(DATE_TIME_FORMAT) : NONE;
  params.to = hasChangedDates ? checkOut.toFormat(DATE_TIME_FORMAT) : NONE;
  return params;
}

/** Returns only what differs from the route: equal values would wake its readers for nothing. */
export function changedParams(params: Params, route: Record<string, unknown>): Params {
  return Object.fromEntries(
    Object.entries(params).filter(([name, value]) => String(route[name] ?? NONE) !== String(value)),
  );
}

/** Whether the last screen has left the basket just as this route would build it. */
export function isInRoute(basket: Basket, search: PlaceSearch, route: Record<string, unknown>) {
  // Only links bring these parameters. The basket never writes them.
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
