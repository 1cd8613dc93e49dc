import { shallow } from "zustand/shallow";

import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Datadog } from "@tarvik/datadog/datadog";
import { createZustandStore } from "@tarvik/storage/createZustandStore";

import { getTotalProductAmount } from "../products/products";
import { trackBags, trackCheckTimes } from "../tracking/basketTrackers";
import type { Basket, BasketProduct, BasketUpdates } from "./basket";
import {
  changeDates,
  datesBy,
  type DatesEvent,
  getDefaultDates,
  type StayDates,
} from "./basketDates";
import { basketInitializer, type BasketOrigin, getDefaultProducts } from "./basketInitializer";

interface BasketState {
  basket: Basket;
  setBasket: (updates: BasketUpdates) => void;
  changeDates: (event: DatesEvent) => void;
  toggleUseCredits: () => void;
  toggleWaiveFee: () => void;
  updateDates: (
    dates: StayDates,
    options?: { isDefaultDatesFromStoreHours: true; storeId: string },
  ) => void;
  updateBags: (bags: number) => void;
  updateProducts: (products: BasketProduct[]) => void;
  resetProducts: () => void;
  reset: (origin: BasketOrigin) => void;
}

const products = getDefaultProducts();

const initialBasket = (): Basket => ({
  ...datesBy("clock", getDefaultDates()),
  bags: getTotalProductAmount(products),
  products,
  couponCode: "",
  referralCode: "",
  rwgToken: "",
  useTarvikCredits: false,
  waiveServiceFee: false,
  reservationSource: undefined,
  hasChangedBags: false,
  hasChangedProducts: false,
  isLoading: true,
});

const log = (action: string, context: Record<string, unknown>) =>
  void Datadog.addAction(`[Basket] ${action}`, context);

export const useBasket = createZustandStore<BasketState>({
  name: "useBasket",
  initializer(set, get) {
    const merge = (updates: Partial<Basket>) => set({ basket: { ...get().basket, ...updates } });
    return {
      basket: initialBasket(),
      setBasket(updates) {
        log("setBasket", { updates });
        merge(updates);
      },
      toggleUseCredits() {
        const useTarvikCredits = !get().basket.useTarvikCredits;
        log("toggleUseCredits", { useTarvikCredits });
        merge({ useTarvikCredits });
      },
      toggleWaiveFee() {
        const waiveServiceFee = !get().basket.waiveServiceFee;
        Analytics.track(InteractionEvents.ToggleServiceFee, { waiveFee: waiveServiceFee });
        merge({ waiveServiceFee });
      },
      changeDates(event) {
        const { basket } = get();
        const changed = changeDates(basket, event);
        if (changed === basket) return;
        log("changeDates", { event });
        merge(changed);
      },
      updateDates(dates, options) {
        log("updateDates", { dates, options });
        const { basket } = get();
        const event: DatesEvent = options
          ? { type: "fitted", stay: dates, storeId: options.storeId }
          : { type: "chosen", stay: dates };
        const changed = changeDates(basket, event);
        if (changed === basket) return;
        trackCheckTimes({
          ...dates,
          prevCheckIn: basket.checkIn,
          prevCheckOut: basket.checkOut,
          checkInDisabled: false,
          isDefaultDatesFromStoreHours: options !== undefined,
        });
        merge(changed);
      },
      updateBags(bags) {
        log("updateBags", { bags });
        if (bags !== get().basket.bags) trackBags({ bags });
        merge({ bags, hasChangedBags: true });
      },
      updateProducts(products) {
        log("updateProducts", { products });
        const bags = getTotalProductAmount(products);
        if (bags !== get().basket.bags) trackBags({ bags, products });
        merge({ products, bags, hasChangedProducts: true, hasChangedBags: true });
      },
      resetProducts() {
        // The search below a payment must not take away what is being paid for.
        if (get().basket.isBeingPaid) return;
        log("resetProducts", {});
        const bags = getTotalProductAmount(products);
        merge({ products, bags, hasChangedProducts: false, hasChangedBags: false });
      },
      reset(origin) {
        log("reset", { args: origin });
        merge(rebuildBasket(origin));
      },
    };
  },
});

/** Keep "use credits" on when the basket is rebuilt for the next screen. */
export function rebuildBasket({ initialValue, ...origin }: BasketOrigin) {
  const { useTarvikCredits } = getBasket();
  return basketInitializer({ ...origin, initialValue: { useTarvikCredits, ...initialValue } });
}

/** For code outside of screens. */
export const getBasket = () => useBasket.getState().basket;
export const setBasket = (updates: BasketUpdates) => useBasket.getState().setBasket(updates);
export const changeBasketDates = (event: DatesEvent) => useBasket.getState().changeDates(event);

export const useBasketValue = () => useBasket(({ basket }) => basket, shallow);
export const useBasketBags = () => useBasket(({ basket }) => basket.bags);
export const useBasketProducts = () => useBasket(({ basket }) => basket.products);
export const useBasketDates = () =>
  useBasket(({ basket: { checkIn, checkOut } }) => ({ checkIn, checkOut }), shallow);
