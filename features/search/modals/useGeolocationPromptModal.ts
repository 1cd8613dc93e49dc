import { useEffect, useState } from "react";

import {
  GeocodingScope,
  getPlaceSearch,
  isDefaultPlaceSearch,
  type PlaceSearch,
  useLocationPermission,
  usePlaceSearch,
} from "@/features/places";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { useIsOtherOverlayOpen } from "@tarvik/rn-components/openOverlays";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";
import { nop } from "@tarvik/utils/nop";

import { usePlaceSearchActions } from "../state/usePlaceSearchActions";

/** The prompt's name among the overlays. It waits only for overlays with other names. */
const PROMPT = "GeolocationPrompt";

/**
 * People are asked only once, whatever they answer, and not again after a reload. Later they can
 * press "Near me".
 */
const useAnswered = createZustandStore<{ isAnswered: boolean }>({
  name: PROMPT,
  persistStore: { key: PersistencyKeys.LOCATION_PROMPT },
  initializer: () => ({ isAnswered: false }),
});

const guesses = [GeocodingScope.Geolocation, GeocodingScope.GeoIp];

/**
 * Whether the app has guessed the place. People who have typed one don't look for what is near
 * them.
 */
const isGuessed = (search: PlaceSearch) =>
  guesses.includes(search.searchResult.scope) || isDefaultPlaceSearch(search);

/** Explains why the app needs the location, then lets the system ask for permission. */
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
    /** The system asks even if people close the explanation. */
    onDismiss() {
      Analytics.track(InteractionEvents.GeolocationAccessPromptDismissed);
      // Close it now, without waiting for the answer: people may ignore a browser's question for
      // ever.
      setIsDismissed(true);
      ask().catch(nop);
    },
  };
}
