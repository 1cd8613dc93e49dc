import { createZustandStore } from "@tarvik/storage/createZustandStore";

export interface Charge {
  /** Shown on the wallet's sheet. */
  label: string;
  /** Hundredths of the currency's unit, for every currency. */
  amount: number;
  currency: string;
}

interface ChargeState {
  charge: Charge | undefined;
  setCharge: (charge: Charge | undefined) => void;
}

/** What a wallet is asked to pay; its currency also picks the connected account. */
export const useChargeStore = createZustandStore<ChargeState>({
  name: "charge",
  initializer: (set) => ({
    charge: undefined,
    setCharge: (charge) => set({ charge }),
  }),
});
