import type { StyleProp, TextStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { MAX_SEARCH_RESULTS, useSearch } from "../state/searchContext";

interface StoreCountProps {
  /** The list is hidden, so this line must report a failure itself. */
  isAlone?: boolean;
  style?: StyleProp<TextStyle>;
}

/** How many stores the search shows. */
export function StoreCount({ isAlone = false, style }: StoreCountProps) {
  return (
    <Label2
      aria-live="polite"
      // The line above the list has a fixed height, so large text may grow only this much.
      maxFontSizeMultiplier={1.25}
      numberOfLines={1}
      style={[tw`text-black`, style]}
    >
      {useStoreCountText(isAlone)}
    </Label2>
  );
}

function useStoreCountText(isAlone: boolean) {
  const { t } = useTranslation();
  const { t: tApp } = useTranslation("rn-app");
  const { stores, loading } = useSearch();
  const { hasFailed } = useFailedQuery("NearbyStorageSpots");
  const count = stores.length;
  if (hasFailed && count === 0) {
    return isAlone ? tApp(SOMETHING_WENT_WRONG) : t("screens.checkout.unavailability.storesNearby");
  }
  if (loading) return t("cmp.searchScreenStoreCount.loadingLocations");
  return count >= MAX_SEARCH_RESULTS
    ? t("cmp.searchScreenStoreCount.countMatchCriteriaMax", { stores: count })
    : t("cmp.searchScreenStoreCount.countMatchCriteria", { count });
}
