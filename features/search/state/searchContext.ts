import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";
import type { RefObject } from "react";

import type { ParsedStorageSpot } from "@/features/booking";

import type { EdgePadding, MapHandle } from "@tarvik/map/camera";
import type { Coordinates } from "../places/types";

export const MAX_SEARCH_RESULTS = 100;

export interface SearchState {
  /** Around the searched place, after the filters. */
  stores: ParsedStorageSpot[];
  /** Tells of the stores only: the list never waits for a map. */
  loading: boolean;
  coordinates: Coordinates;
  /** Chosen by the customer. */
  selectedStore?: ParsedStorageSpot;
  /** Proposed by the app, while nobody has chosen. */
  suggestedStore?: ParsedStorageSpot;
  /** Leads the list. */
  bestStore?: ParsedStorageSpot;
  /** In metres, to the closest open store. */
  closestDistance?: number;
  /** Whether the suggestion is that closest store. */
  isClosest?: boolean;
  /** Whose card or marker is highlighted. */
  hoveredStoreId?: string;
  /** Filled by the map. */
  mapRef: RefObject<MapHandle | null>;
  /** How much of the map's lower part the list covers, in points. */
  coverRef: RefObject<number>;
  hasPreciseAddress: boolean;
  hasCouponApplied: boolean;
}

/** They stay the same as long as the search is open: rows and markers are drawn once. */
export interface SearchActions {
  fitMapToStore: (
    store: Pick<ParsedStorageSpot, "coordinates">,
    options?: { edgePadding?: Partial<EdgePadding>; animated?: boolean },
  ) => void;
  dismissSuggestion: () => void;
  onDismissStore: () => void;
  onHoverStoreCard: (storeId?: string) => void;
  onMapReady: () => void;
  /** `openExternalSettings` is the way on when the system would not ask for the location. */
  onPressNearMe: (openExternalSettings?: () => void) => Promise<void>;
  /** `position` is the card's place in the list, from 1. */
  onPressStoreCard: (storeId: string, position: number) => void;
  onPressStoreMarker: (storeId: string) => void;
  selectStore: (storeId?: string) => void;
}

export const [SearchContext, useSearch] = createNonNullableContext<SearchState>("Search");
export const [SearchActionsContext, useSearchActions] =
  createNonNullableContext<SearchActions>("SearchActions");
