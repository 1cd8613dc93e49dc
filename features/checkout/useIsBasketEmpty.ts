import { getTotalProductAmount, useBasketProducts } from "@/features/booking";

/** Nothing is chosen to be stored, such as no locker door yet. */
export const useIsBasketEmpty = () => getTotalProductAmount(useBasketProducts()) === 0;
