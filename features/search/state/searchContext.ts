import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";
import type { RefObject } from "react";

import type { ParsedStorageSpot } from "@/features/booking";

import type { EdgePadding, MapHandle } from "@tarvik/map/camera";
import type { Coordinates } from "../places/types";

export const MAX_SEARCH_RESULTS = 100;

export interface SearchState {
  /** Around the searched place, after the filters. */
  stores: ParsedStorageSpot[];
  loading: boolean;
  coordinates: Coordinates;
  selectedStore?: ParsedStorageSpot;
  suggestedStore?: ParsedStorageSpot;
  /** Whose card or marker is highlighted. */
  hoveredStoreId?: string;
  /** Filled by the map. */
  mapRef: RefObject<MapHandle | null>;
  hasPreciseAddress: boolean;
  hasCouponApplied: boolean;
}

export interface SearchActions {
  fitMapToStore: (
    store: Pick<ParsedStorageSpot, "coordinates">,
    options?: { edgePadding?: Partial<EdgePadding>; animated?: boolean },
  ) => void;
  onDismissStore: () => void;
  onHoverStoreCard: (storeId?: string) => void;
  onMapReady: () => void;
  /** `openExternalSettings` is the way on when the system would not ask for the location. */
  onPressNearMe: (openExternalSettings?: () => void) => Promise<void>;
  /** `position` is the card's place in the list, from 1. */
  onPressStoreCard: (storeId: string, position: number) => void;
  onPressStoreMarker: (storeId: string) => void;
  selectStore: (storeId?: string) => void;
  suggestStore: (storeId?: string) => void;
}

export const [SearchContext, useSearch] = createNonNullableContext<SearchState>("Search");
export const [SearchActionsContext, useSearchActions] =
  createNonNullableContext<SearchActions>("SearchActions");
