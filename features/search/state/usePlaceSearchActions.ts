import { useMemo } from "react";

import { useBasketAnalyticsDataForSearch } from "@/features/booking";
import {
  type Coordinates,
  getPlaceSearch,
  type PlacePrediction,
  type Viewport,
} from "@/features/places";

/** The actions of the place search. Their analytics events include the dates and bags. */
export function usePlaceSearchActions() {
  const analyticsData = useBasketAnalyticsDataForSearch();
  return useMemo(
    () => ({
      searchByAddress: (address: string) =>
        getPlaceSearch().searchByAddress(address, { analyticsData }),
      searchByGeolocation: () => getPlaceSearch().searchByGeolocation({ analyticsData }),
      searchByIP: () => getPlaceSearch().searchByIP({ analyticsData }),
      searchByDefault: () => getPlaceSearch().searchByDefault({ analyticsData }),
      searchByViewport: (viewport: Viewport) =>
        getPlaceSearch().searchByViewport(viewport, analyticsData),
      searchAround: (point: Coordinates) => getPlaceSearch().searchAround(point, analyticsData),
      selectRecommendation: (place: Pick<PlacePrediction, "id">) =>
        getPlaceSearch().selectRecommendation(place, analyticsData),
    }),
    [analyticsData],
  );
}
