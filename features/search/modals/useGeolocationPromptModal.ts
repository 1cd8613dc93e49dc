import { useEffect, useState } from "react";

import { GeocodingScope } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { useIsOtherOverlayOpen } from "@tarvik/rn-components/openOverlays";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { nop } from "@tarvik/utils/nop";

import { useLocationPermission } from "../location/useLocationPermission";
import {
  getPlaceSearch,
  isDefaultPlaceSearch,
  type PlaceSearch,
  usePlaceSearch,
} from "../places/placeSearch";
import { usePlaceSearchActions } from "../places/usePlaceSearchActions";

/** Its own overlay keeps nothing waiting. */
const PROMPT = "GeolocationPrompt";

/** Asked once, whatever the answer: a reload is no reason to ask again. From then on there is "Near me". */
const useAnswered = createZustandStore<{ isAnswered: boolean }>({
  name: PROMPT,
  persistStore: { key: "location-prompt" },
  initializer: () => ({ isAnswered: false }),
});

const guesses = [GeocodingScope.Geolocation, GeocodingScope.GeoIp];

/** Whoever has typed a place doesn't look for what is near, and keeps it. */
const isGuessed = (search: PlaceSearch) =>
  guesses.includes(search.searchResult.scope) || isDefaultPlaceSearch(search);

/** Says what the location is good for, and then lets the system ask for it. */
export function useGeolocationPromptModal() {
  const { t } = useTranslation();
  const { hasPermission, canAskAgain, isChecking, askForPermission } = useLocationPermission();
  const { searchByGeolocation } = usePlaceSearchActions();
  const isFocused = useIsScreenFocused();
  const isAnswered = useAnswered.useIsAnswered();
  const [isDismissed, setIsDismissed] = useState(false);
  const isGuess = isGuessed(usePlaceSearch.useSearch());
  const isBusy = useIsOtherOverlayOpen(PROMPT);
  const isOpen = !isDismissed && !isAnswered && !isBusy;
  const visible = !hasPermission && canAskAgain === true && isFocused && isGuess && isOpen;

  useEffect(() => {
    if (visible) Analytics.track(InteractionEvents.GeolocationAccessPromptOpened);
  }, [visible]);

  async function ask() {
    const { granted, status } = await askForPermission();
    Analytics.track(InteractionEvents.GeolocationAccessPromptCTAClickResult, { granted, status });
    useAnswered.setState({ isAnswered: true });
    if (granted && isGuessed(getPlaceSearch().search)) searchByGeolocation().catch(nop);
  }

  return {
    visible,
    loading: isChecking,
    title: t("cmp.geolocationPrompt.titleV1"),
    subtitle: t("cmp.geolocationPrompt.bodyV1"),
    onPress() {
      Analytics.track(InteractionEvents.GeolocationAccessPromptCTAClick);
      ask().catch(nop);
    },
    /** Whoever waves it away is asked by the system all the same. */
    onDismiss() {
      Analytics.track(InteractionEvents.GeolocationAccessPromptDismissed);
      // A browser's question may stand unanswered for ever.
      setIsDismissed(true);
      ask().catch(nop);
    },
  };
}
