import type { Basket } from "./basket";
import { changeDates } from "./basketDates";

/**
 * Takes over what the new basket can keep. Equal values stay the same objects: otherwise the screens
 * below would be drawn again for nothing.
 */
export function carryOver(current: Basket, built: Basket): Basket {
  // Somebody may open a link while their bank asks. That must not change what they are paying for.
  if (current.isBeingPaid) return current;
  const { products, isLoading, checkIn } = current;
  // The app may have been started in the background, hours ago.
  const isOutdated = isLoading && +checkIn !== +built.checkIn;
  return {
    ...built,
    ...(!isOutdated && changeDates(current, { type: "opened", built })),
    products: isEqual(products, built.products) ? products : built.products,
  };
}

const isEqual = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);
