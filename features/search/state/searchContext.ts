import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";
import type { RefObject } from "react";

import type { ParsedStorageSpot } from "@/features/booking";
import type { Coordinates } from "@/features/places";

import type { EdgePadding, MapHandle } from "@tarvik/map/camera";

export const MAX_SEARCH_RESULTS = 100;

/** The least height of the search bar on phones, in points. It grows with large text. */
export const SEARCH_BAR_MOBILE_HEIGHT = 96;

export interface SearchState {
  /** The stores around the searched place that match the filters. */
  stores: ParsedStorageSpot[];
  /**
   * Whether the stores are loading. This doesn't include the map, so that the list never waits for
   * it.
   */
  loading: boolean;
  coordinates: Coordinates;
  /** The store that the customer has chosen. */
  selectedStore?: ParsedStorageSpot;
  /** The store that the app suggests while the customer has chosen none. */
  suggestedStore?: ParsedStorageSpot;
  /** The store that comes first in the list. */
  bestStore?: ParsedStorageSpot;
  /** The distance to the closest open store, in metres. */
  closestDistance?: number;
  /** Whether the suggested store is the closest open one. */
  isClosest?: boolean;
  /** The store whose card or marker is highlighted. */
  hoveredStoreId?: string;
  /** Set by the map. */
  mapRef: RefObject<MapHandle | null>;
  /** How much of the map's lower part the list covers, in points. */
  coverRef: RefObject<number>;
  hasPreciseAddress: boolean;
  hasCouponApplied: boolean;
}

/**
 * These functions stay the same while the search is open. If they changed, all rows and markers
 * would be drawn again.
 */
export interface SearchActions {
  fitMapToStore: (
    store: Pick<ParsedStorageSpot, "coordinates">,
    options?: { edgePadding?: Partial<EdgePadding>; animated?: boolean },
  ) => void;
  dismissSuggestion: () => void;
  onDismissStore: () => void;
  onHoverStoreCard: (storeId?: string) => void;
  onMapReady: () => void;
  /** `openExternalSettings` is called if the system wouldn't ask for the location any more. */
  onPressNearMe: (openExternalSettings?: () => void) => Promise<void>;
  /** `position` is the card's position in the list, starting with 1. */
  onPressStoreCard: (storeId: string, position: number) => void;
  onPressStoreMarker: (storeId: string) => void;
  selectStore: (storeId?: string) => void;
}

export const [SearchContext, useSearch] = createNonNullableContext<SearchState>("Search");
export const [SearchActionsContext, useSearchActions] =
  createNonNullableContext<SearchActions>("SearchActions");
