import type { EventProperties } from "@tarvik/analytics/types";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { currentScreenName } from "@tarvik/navigation/currentScreenName";
import { useToast } from "@tarvik/rn-components/useToast";
import { nop } from "@tarvik/utils/nop";
import { useMemo } from "react";

import { getPlaceSearch } from "../placeSearch";
import { type FirstSearch, searchFirstPlace } from "./searchFirstPlace";
import { useLocationPermission } from "./useLocationPermission";

export interface NearMeOptions {
  /** Called when the system wouldn't show its dialog any more. */
  openExternalSettings?: () => void;
  /** Called when the search has moved to the device's position. */
  onFinish?: () => void;
  analyticsData?: EventProperties;
}

/** Searches at the device's position. */
export function useLocation() {
  const toast = useToast();
  const { t } = useTranslation("rn-app");
  const { hasPermission, recheck, askForPermission } = useLocationPermission();

  return useMemo(() => {
    const tellFailure = () => toast.error(t("ctx.searchContext.couldNotLoadLocation"));

    async function searchHere(analyticsData?: EventProperties) {
      try {
        await getPlaceSearch().searchByGeolocation({ analyticsData });
      } catch (error) {
        tellFailure();
        throw error;
      }
    }

    async function askForLocationPermissions({ onFinish, analyticsData }: NearMeOptions) {
      const answer = await askForPermission();
      if (answer.granted) {
        searchHere(analyticsData).catch(nop);
        onFinish?.();
      }
      return answer;
    }

    async function checkForLocationPermissions(options: NearMeOptions = {}) {
      // If people have allowed it only once, Android later says that it can't ask again, as after a
      // refusal for ever. Only asking tells which it was.
      const { canAskAgain } = await recheck();
      const answer = await askForLocationPermissions(options);
      const isRefusedForEver = !canAskAgain && !answer.granted && !answer.canAskAgain;
      if (isRefusedForEver) options.openExternalSettings?.();
    }

    return {
      initLocationSearch: (request: FirstSearch) =>
        searchFirstPlace({
          ...request,
          // Report this only on the search screen. Other screens, such as the checkout, need no
          // place.
          onFailure: () => currentScreenName === "Search" && tellFailure(),
          async isPermitted() {
            if (hasPermission) return true;
            const { shouldAskForGeolocationPermissions: shouldAsk } = request;
            return (await (shouldAsk ? askForPermission : recheck)()).granted;
          },
        }),

      /** If the position can't be found, says so and then rejects. */
      async onPressNearMeAction(options: NearMeOptions = {}) {
        const { granted } = await recheck();
        if (!granted) return checkForLocationPermissions(options);
        await searchHere(options.analyticsData);
        options.onFinish?.();
      },

      checkForLocationPermissions,

      /** Call this when people come back from the system's settings. */
      async handleUserGavePermissionsFromSettings(onFinish?: () => void) {
        if ((await recheck()).granted) return searchHere();
        const { granted, canAskAgain } = await askForLocationPermissions({});
        if (!granted && !canAskAgain) onFinish?.();
      },
    };
  }, [toast, t, hasPermission, recheck, askForPermission]);
}
