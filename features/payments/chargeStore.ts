import { createZustandStore } from "@tarvik/storage/createZustandStore";

export interface Charge {
  /** Shown on the wallet's sheet. */
  label: string;
  /** In hundredths of the currency's unit, even for currencies without cents. */
  amount: number;
  currency: string;
}

interface ChargeState {
  charge: Charge | undefined;
  setCharge: (charge: Charge | undefined) => void;
}

/** The amount that a wallet is asked to pay. Its currency also selects the connected account. */
export const useChargeStore = createZustandStore<ChargeState>({
  name: "charge",
  initializer: (set) => ({
    charge: undefined,
    setCharge: (charge) => set({ charge }),
  }),
});
