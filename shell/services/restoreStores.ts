import { useFavoriteStores } from "@/features/customer/useFavoriteStores";
import { useSearchHistory } from "@/features/customer/useSearchHistory";
import { useCookiePreferences } from "@tarvik/consent/useCookiePreferences";
import { useFeatureFlagOverrides } from "@tarvik/flags/useFeatureFlagOverrides";
import { useSearchCountry } from "@tarvik/flags/useSearchCountry";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { storesRestored } from "@tarvik/storage/createZustandStore";

/**
 * The first screen needs these stores. A store is restored only from its first use on, so they are
 * all used at the start.
 */
const stores = () => [
  useCookiePreferences,
  useFavoriteStores,
  useFeatureFlagOverrides,
  useKioskStore,
  useSearchCountry,
  useSearchHistory,
];

export async function restoreStores() {
  for (const store of stores()) store.getState();
  await storesRestored();
}
