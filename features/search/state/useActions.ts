import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Datadog } from "@tarvik/datadog/datadog";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { useLayoutEffect, useMemo, useRef } from "react";

import {
  getBasket,
  type ParsedStorageSpot,
  storeAnalyticsProperties,
  trackStoreViewed,
  useBasketAnalyticsDataForSearch,
} from "@/features/booking";
import { useLocation } from "@/features/places";
import { useStayParams } from "@/features/stay";

import type { SearchActions, SearchState } from "./searchContext";

export function viewStore(store: ParsedStorageSpot, source: string, position?: number) {
  const { checkIn, checkOut, bags } = getBasket();
  trackStoreViewed({
    store,
    source,
    position,
    checkInDate: checkIn,
    checkOutDate: checkOut,
    bags,
  });
}

interface Tools
  extends
    Pick<SearchState, "stores" | "selectedStore">,
    Pick<SearchActions, "dismissSuggestion" | "fitMapToStore" | "onMapReady"> {
  select: (storeId?: string) => void;
  setHovered: (storeId?: string) => void;
}

/**
 * What people can do with the search. The functions stay the same, and read the current state when
 * they are called.
 */
export function useActions(tools: Tools): SearchActions {
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();
  const analyticsData = useBasketAnalyticsDataForSearch();
  const { onPressNearMeAction } = useLocation();
  const isCompact = prefixMatchSmallOrNative();
  const now = {
    ...tools,
    navigation,
    getStayParams,
    analyticsData,
    onPressNearMeAction,
    isCompact,
  };
  const latest = useRef(now);
  useLayoutEffect(() => {
    latest.current = now;
  });

  return useMemo<SearchActions>(() => {
    const find = (storeId?: string) =>
      storeId ? latest.current.stores.find(({ id }) => id === storeId) : undefined;

    function selectStore(storeId?: string) {
      latest.current.setHovered(undefined);
      latest.current.select(find(storeId)?.id);
    }

    /** In wide windows, a second press on the same store opens its page. */
    function opensPage({ id }: ParsedStorageSpot) {
      const { isCompact, selectedStore, navigation, getStayParams } = latest.current;
      if (isCompact || id !== selectedStore?.id) return false;
      const { selectedStoreId, ...params } = getStayParams();
      navigation.navigate(AppRoute.Location, { ...params, locationId: id });
      return true;
    }

    return {
      fitMapToStore: (store, options) => latest.current.fitMapToStore(store, options),
      dismissSuggestion: () => latest.current.dismissSuggestion(),
      onMapReady: () => latest.current.onMapReady(),
      selectStore,

      onDismissStore() {
        const { selectedStore } = latest.current;
        if (!selectedStore) return;
        const properties = storeAnalyticsProperties(selectedStore);
        Analytics.track(InteractionEvents.MapLocationUnfocused, properties);
        selectStore();
      },

      onHoverStoreCard(storeId) {
        const { isCompact, selectedStore, setHovered } = latest.current;
        if (isCompact) return;
        if (selectedStore && storeId && storeId !== selectedStore.id) selectStore();
        setHovered(storeId);
      },

      onPressStoreCard(storeId, position) {
        void Datadog.addAction("[Search] Press store card");
        const store = find(storeId);
        if (!store) return;
        Analytics.track(InteractionEvents.ListLocationPressed, storeAnalyticsProperties(store));
        if (opensPage(store)) return;
        latest.current.select(storeId);
        latest.current.setHovered(storeId);
        latest.current.fitMapToStore(store);
        viewStore(store, "search_page_selected_on_the_list", position);
      },

      // The pressed marker is in view, so the map stays as it is.
      onPressStoreMarker(storeId) {
        void Datadog.addAction("[Search] Press store marker");
        const store = find(storeId) ?? latest.current.selectedStore;
        if (store?.id !== storeId) return;
        Analytics.track(InteractionEvents.MapLocationPressed, storeAnalyticsProperties(store));
        if (opensPage(store)) return;
        selectStore(storeId);
        viewStore(store, "search_page_selected_on_the_map");
      },

      async onPressNearMe(openExternalSettings) {
        void Datadog.addAction("[Search] Press 'near me'");
        const { analyticsData, onPressNearMeAction } = latest.current;
        selectStore();
        // `onPressNearMeAction` has already reported a failure.
        await onPressNearMeAction({ openExternalSettings, analyticsData }).catch(() => {});
      },
    };
  }, []);
}
