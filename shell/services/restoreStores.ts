import { useFavoriteStores } from "@/features/booking/device/useFavoriteStores";
import { useSearchHistory } from "@/features/booking/device/useSearchHistory";
import { useCookiePreferences } from "@tarvik/consent/useCookiePreferences";
import { useFeatureFlagOverrides } from "@tarvik/flags/useFeatureFlagOverrides";
import { useSearchCountry } from "@tarvik/flags/useSearchCountry";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { storesRestored } from "@tarvik/storage/createZustandStore";

/** A store begins to restore itself when it is first used, which for these must not be later. */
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
