import { useEffect } from "react";

import { type ParsedStorageSpot, storeAnalyticsProperties } from "@/features/booking";
import { useStayParams } from "@/features/stay";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";

import { useSearch, useSearchActions } from "../state/searchContext";

/** What people can do with the suggested store. Each action is recorded for analytics. */
export function useSuggestion(store: ParsedStorageSpot) {
  const { selectStore, dismissSuggestion } = useSearchActions();
  const { closestDistance, isClosest } = useSearch();
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();

  const track = (event: string) =>
    Analytics.track(event, { ...storeAnalyticsProperties(store), closestDistance, isClosest });
  useEffect(() => {
    track(InteractionEvents.SuggestedStoreDisplayed);
    // Record this only once for each store that is shown.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [store.id]);

  const act = (event: string, then: () => void) => () => {
    track(event);
    then();
  };
  const open = () => selectStore(store.id);
  const book = () => {
    const { selectedStoreId, ...params } = getStayParams();
    navigation.navigate(AppRoute.Checkout, { ...params, locationId: store.id });
    dismissSuggestion();
  };
  return {
    onCardPress: act(InteractionEvents.SuggestedStoreCardPressed, open),
    onPressViewDetails: act(InteractionEvents.SuggestedStoreViewDetailsPressed, open),
    onPressBook: act(InteractionEvents.SuggestedStoreBookNowPressed, book),
    onDismiss: act(InteractionEvents.SuggestedStoreDismissed, dismissSuggestion),
  };
}
