import { useCallback } from "react";

import { getBasket, toRouteParams, useSearchedPlace } from "@/features/booking";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/**
 * What the next screen's route must say: the route's own parameters follow the basket
 * with a delay, and someone in a hurry is faster.
 */
export function useStayParams() {
  const { params } = useRouteParams();
  return useCallback(() => {
    const current = { ...params, ...toRouteParams(getBasket(), useSearchedPlace.getState()) };
    return Object.fromEntries(Object.entries(current).filter(([, value]) => value !== ""));
  }, [params]);
}
