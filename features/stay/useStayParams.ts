import { useCallback } from "react";

import { getBasket, isInstantVisit, toRouteParams, useSearchedPlace } from "@/features/booking";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

const withoutEmpty = (params: object) =>
  Object.fromEntries(
    Object.entries(params).filter(([, value]) => value !== "" && value !== undefined),
  );

const getChosen = () => toRouteParams(getBasket(), useSearchedPlace.getState());

/**
 * What the next screen's route must say: the route's own parameters follow the basket
 * with a delay, and someone in a hurry is faster.
 */
export function useStayParams() {
  const { params } = useRouteParams();
  return useCallback(() => withoutEmpty({ ...params, ...getChosen() }), [params]);
}

/** For another store, or the search: a sign's or a partner's link holds for its own store. */
export function useStayParamsElsewhere() {
  const getStayParams = useStayParams();
  return useCallback(() => {
    const { locationId, selectedStoreId, reservationSource, utm_source, ...params } =
      getStayParams() as Record<string, unknown>;
    return isInstantVisit({ utm_source }) ? params : withoutEmpty({ ...params, utm_source });
  }, [getStayParams]);
}

/** The stay alone, for a screen whose own parameters mean something else, such as a booking's. */
export const getStayParams = () => withoutEmpty(getChosen());
