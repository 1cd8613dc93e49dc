import { createZustandStore } from "@tarvik/storage/createZustandStore";

interface KioskState {
  enabled: boolean;
  storeId: string | null;
  enable: (storeId: string) => void;
  disable: () => void;
  onCleanup: () => void;
}

/** Whether this device stands at a store's counter, and at which one. */
export const useKioskStore = createZustandStore<KioskState>({
  name: "useKioskStore",
  persistStore: true,
  initializer: (set) => ({
    enabled: false,
    storeId: null,
    enable: (storeId) => set({ enabled: true, storeId }),
    disable: () => set({ enabled: false }),
    onCleanup: () => set({ enabled: false, storeId: null }),
  }),
});
