import { Config } from "@tarvik/config/config";
import { ConfigValue } from "@tarvik/config/keys";
import { useConfigValue } from "@tarvik/flags/useConfigValue";
import { getCurrentLocale } from "@tarvik/i18n/appTranslator";

import {
  createExternalReviews,
  type ExternalReviews,
  getExternalReviewConfig,
} from "./reviewDestination";
import { useReview } from "./ReviewProvider";

export const getExternalReviews = (): ExternalReviews => createExternalReviews(Config.reviewPages);

export const getReviewCountry = () => getCurrentLocale()?.countryCode ?? "US";

/** Whether the store is on the list of those whose other Google page takes reviews. */
export function useHasExternalGmb(storeId: string | undefined) {
  const [stores, isLoaded] = useConfigValue({
    setting: ConfigValue.StoresUsingExternalGMBForReviews,
    defaultValue: "",
  });
  return [Boolean(storeId) && stores.split(",").includes(storeId ?? ""), isLoaded] as const;
}

/** The outside page that suits the store under review, once the settings are known. */
export function useExternalReview() {
  const { store } = useReview().reservation;
  const [useExternalGmb, isListLoaded] = useHasExternalGmb(store?.id);
  const [reviewPlatform, isPlatformLoaded] = useConfigValue({
    setting: ConfigValue.SubmitReviewDestination,
    defaultValue: "gmb",
  });
  if (!isListLoaded || !isPlatformLoaded) return undefined;
  return getExternalReviewConfig({
    pages: getExternalReviews(),
    store,
    reviewPlatform,
    useExternalGmb,
    trustpilotLanguage: getReviewCountry(),
  });
}
