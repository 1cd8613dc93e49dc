import type { StyleProp, TextStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { MAX_SEARCH_RESULTS, useSearch } from "../state/searchContext";

/** How many stores the search shows. */
export function StoreCount({ style }: { style?: StyleProp<TextStyle> }) {
  const { t } = useTranslation();
  const { stores, loading } = useSearch();
  const { t: tApp } = useTranslation("rn-app");
  const { hasFailed } = useFailedQuery("NearbyStorageSpots");
  const count = stores.length;
  return (
    <Label2 aria-live="polite" numberOfLines={1} style={[tw`text-black`, style]}>
      {loading
        ? hasFailed
          ? tApp("hooks.getRegistrationError.unknown")
          : t("cmp.searchScreenStoreCount.loadingLocations")
        : count >= MAX_SEARCH_RESULTS
          ? t("cmp.searchScreenStoreCount.countMatchCriteriaMax", { stores: count })
          : t("cmp.searchScreenStoreCount.countMatchCriteria", { count })}
    </Label2>
  );
}
