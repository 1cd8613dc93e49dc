import { useCallback } from "react";

import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";

interface FavoriteStores {
  stores: string[];
  addStore: (storeId: string) => void;
  removeStore: (storeId: string) => void;
  reset: () => void;
}

/** The favourites belong to the device, not to an account: they stay after a sign-out. */
export const useFavoriteStores = createZustandStore<FavoriteStores>({
  name: "useFavoriteStores",
  persistStore: { key: PersistencyKeys.FAVORITE_STORES },
  initializer: (set, get) => ({
    stores: [],
    addStore(storeId) {
      set({ stores: [...get().stores, storeId] });
      Analytics.track(InteractionEvents.FavoriteStoreAdded, { storeId });
    },
    removeStore(storeId) {
      set({ stores: get().stores.filter((id) => id !== storeId) });
      Analytics.track(InteractionEvents.FavoriteStoreRemoved, { storeId });
    },
    reset: () => set({ stores: [] }),
  }),
});

export function useIsFavoriteStore() {
  const stores = useFavoriteStores.useStores();
  return useCallback((storeId: string) => stores.includes(storeId), [stores]);
}
