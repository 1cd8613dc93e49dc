import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { nop } from "@tarvik/utils/nop";

interface KioskState {
  enabled: boolean;
  storeId: string | null;
  /** The tablet's own card reader. Other counters' readers may be in reach, too. */
  readerSerialNumber: string | null;
  enable: (storeId: string) => void;
  disable: () => void;
  /**
   * When the current booking was begun. If this is still set at the next start, the tablet stopped
   * during a booking.
   */
  bookingSince: number | null;
  beginBooking: () => void;
  endBooking: () => void;
  keepReader: (serialNumber: string) => void;
  onCleanup: () => void;
}

/** Stores the secret of the payment that is under way. The payment can be ended with it. */
export const openPayment = {
  keep: (secret: string) => Persistency.setItem(PersistencyKeys.KIOSK_PAYMENT, secret).catch(nop),
  read: () => Persistency.getItem(PersistencyKeys.KIOSK_PAYMENT).catch(nop),
  forget: () => Persistency.removeItem(PersistencyKeys.KIOSK_PAYMENT).catch(nop),
};

/** Whether this device stands at a store's counter, and at which one. */
export const useKioskStore = createZustandStore<KioskState>({
  name: "useKioskStore",
  persistStore: { key: PersistencyKeys.KIOSK },
  initializer: (set) => ({
    enabled: false,
    storeId: null,
    readerSerialNumber: null,
    bookingSince: null,
    beginBooking: () => {
      void openPayment.forget();
      set({ bookingSince: Date.now() });
    },
    endBooking: () => {
      void openPayment.forget();
      set({ bookingSince: null });
    },
    enable: (storeId) => set({ enabled: true, storeId }),
    disable: () => set({ enabled: false, readerSerialNumber: null }),
    keepReader: (readerSerialNumber) => set({ readerSerialNumber }),
    onCleanup: () => set({ enabled: false, storeId: null, readerSerialNumber: null }),
  }),
});
