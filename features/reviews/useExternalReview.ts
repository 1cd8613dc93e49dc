import { useMaybeReservation } from "@/features/reservation";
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

/**
 * Whether reviews of this store go to its other Google page. A remote setting lists such stores.
 */
export function useHasExternalGmb(storeId: string | undefined) {
  const [stores, isLoaded] = useConfigValue({
    setting: ConfigValue.StoresUsingExternalGMBForReviews,
    defaultValue: "",
  });
  return [Boolean(storeId) && stores.split(",").includes(storeId ?? ""), isLoaded] as const;
}

/**
 * The outside page where this store can be reviewed, or undefined until the settings have loaded.
 */
export function useExternalReview() {
  const { reservation: reviewed } = useReview();
  const booking = useMaybeReservation()?.reservation;
  // Only a booking's page knows the store's other Google page: what comes with a review lacks it.
  const store = booking?.id === reviewed.id ? booking?.store : reviewed.store;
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
