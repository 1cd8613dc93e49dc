import { useCallback } from "react";

import { getBasket, toRouteParams, useSearchedPlace } from "@/features/booking";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

const withoutEmpty = (params: object) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== ""));

const getChosen = () => toRouteParams(getBasket(), useSearchedPlace.getState());

/**
 * What the next screen's route must say: the route's own parameters follow the basket
 * with a delay, and someone in a hurry is faster.
 */
export function useStayParams() {
  const { params } = useRouteParams();
  return useCallback(() => withoutEmpty({ ...params, ...getChosen() }), [params]);
}

/** The same for a screen whose own parameters mean something else, such as a booking's. */
export const getStayParams = () => withoutEmpty(getChosen());
