import { useCallback } from "react";

import { getBasket, isInstantVisit, toRouteParams } from "@/features/booking";
import { getPlaceSearch } from "@/features/places";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

const withoutEmpty = (params: object) =>
  Object.fromEntries(
    Object.entries(params).filter(([, value]) => value !== "" && value !== undefined),
  );

const getChosen = () => toRouteParams(getBasket(), getPlaceSearch().search);

/**
 * Returns a function that gives the parameters for the next screen's route. It reads the basket,
 * because this route's own parameters follow the basket with a delay, and people may press sooner.
 */
export function useStayParams() {
  const { params } = useRouteParams();
  return useCallback(() => withoutEmpty({ ...params, ...getChosen() }), [params]);
}

/**
 * The same for the way to another store or to the search. What a sign's or a partner's link says
 * about its own store is left out.
 */
export function useStayParamsElsewhere() {
  const getStayParams = useStayParams();
  return useCallback(() => {
    const { locationId, selectedStoreId, reservationSource, utm_source, ...params } =
      getStayParams() as Record<string, unknown>;
    return isInstantVisit({ utm_source }) ? params : withoutEmpty({ ...params, utm_source });
  }, [getStayParams]);
}

/** Only the stay, for a screen whose other parameters mean something else, such as a booking's. */
export const getStayParams = () => withoutEmpty(getChosen());
