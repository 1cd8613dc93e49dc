import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { theme } from "@tarvik/theme/theme";
import { useCallback, useEffect, useMemo } from "react";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { GeocodingScope } from "@/features/booking";

import {
  CITY_ZOOM_LEVEL,
  coordinateToViewport,
  type EdgePadding,
  POI_ZOOM_LEVEL,
  standardizeEdgePadding,
  STREET_ZOOM_LEVEL,
} from "@tarvik/map/camera";
import { isInitialPlaceSearch, type PlaceSearch } from "../places/placeSearch";
import type { SearchActions, SearchState } from "./searchContext";

const preciseScopes = [GeocodingScope.Place, GeocodingScope.Street, GeocodingScope.Geolocation];

export const isPreciseAddress = (scope: GeocodingScope) => preciseScopes.includes(scope);

/** What the camera must keep free so that nothing it aims at is covered. */
function useMargins(): { search: EdgePadding; store: EdgePadding } {
  const isCompact = prefixMatchSmallOrNative();
  const { top, right, bottom, left } = useSafeAreaInsets();
  return useMemo(() => {
    if (isCompact) {
      const gap = theme.spacing(5);
      const margins = {
        top: top + gap,
        right: right + gap,
        bottom: bottom + 180,
        left: left + gap,
      };
      return { search: margins, store: margins };
    }
    const gap = theme.spacing(10);
    return {
      search: standardizeEdgePadding(),
      store: { top: 360, right: gap + 180, bottom: gap, left: gap + 180 },
    };
  }, [isCompact, top, right, bottom, left]);
}

/** The corners that show a search, and whether they are to fill the map. */
export function frameOf({ searchResult, isLimitedToViewport }: PlaceSearch) {
  const { coordinates, scope, viewport } = searchResult;
  if (viewport && isLimitedToViewport) return { corners: viewport, isExact: true };
  if (scope === GeocodingScope.City || scope === GeocodingScope.GeoIp) {
    return { corners: coordinateToViewport(coordinates, CITY_ZOOM_LEVEL), isExact: false };
  }
  if (!viewport || isPreciseAddress(scope)) {
    return { corners: coordinateToViewport(coordinates, STREET_ZOOM_LEVEL), isExact: false };
  }
  return { corners: viewport, isExact: false };
}

interface CameraRequest extends Pick<SearchState, "mapRef" | "selectedStore" | "suggestedStore"> {
  search: PlaceSearch;
  isMapReady: boolean;
}

/** Keeps the camera on the searched place, and on a phone on the chosen store. */
export function useSearchCamera({
  mapRef,
  search,
  isMapReady,
  selectedStore,
  suggestedStore,
}: CameraRequest) {
  const isCompact = prefixMatchSmallOrNative();
  const margins = useMargins();
  const { isLimitedToViewport, searchResult } = search;
  const { coordinates, scope, viewport } = searchResult;

  const fitMapToStore = useCallback<SearchActions["fitMapToStore"]>(
    (store, { edgePadding, animated = true } = {}) => {
      const { latitude, longitude } = store.coordinates ?? {};
      if (typeof latitude !== "number" || typeof longitude !== "number") return;
      mapRef.current?.fitToCoordinates?.(
        coordinateToViewport({ latitude, longitude }, POI_ZOOM_LEVEL),
        { edgePadding: { ...margins.store, ...edgePadding }, animated },
      );
    },
    [mapRef, margins],
  );

  useEffect(() => {
    if (!isMapReady || isInitialPlaceSearch(search)) return;
    const { corners, isExact } = frameOf(search);
    const edgePadding = isExact ? standardizeEdgePadding() : margins.search;
    mapRef.current?.fitToCoordinates?.(corners, { edgePadding, animated: true });
    // The name of a place may arrive after its position: that moves nothing.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [isMapReady, coordinates, viewport, scope, isLimitedToViewport, margins]);

  // After the search's own effect, so that a chosen store keeps the camera.
  const target = isCompact ? (selectedStore ?? suggestedStore) : undefined;
  useEffect(() => {
    if (isMapReady && target) fitMapToStore(target);
  }, [isMapReady, target, coordinates, fitMapToStore]);

  return fitMapToStore;
}
