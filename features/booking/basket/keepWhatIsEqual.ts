import type { Basket } from "./basket";

/**
 * Takes over what the new basket can keep. Dates that nobody chose stay as the last screen has
 * fitted them to its store's clock and hours. Equal values stay the same objects: otherwise the
 * screens below would be drawn again for nothing.
 */
export function keepWhatIsEqual(current: Basket, built: Basket): Basket {
  const { checkIn, checkOut, products, hasDefaultDatesFromStoreHours, datesOfStore } = current;
  const isUnchosen = !current.isLoading && !current.hasChangedDates && !built.hasChangedDates;
  const isSameStay = +checkIn === +built.checkIn && +checkOut === +built.checkOut;
  return {
    ...built,
    ...((isUnchosen || isSameStay) && { checkIn, checkOut }),
    ...(isUnchosen && { hasDefaultDatesFromStoreHours, datesOfStore }),
    readStay: isSameStay
      ? (current.readStay ?? built.readStay)
      : (built.readStay ?? (isUnchosen ? current.readStay : undefined)),
    products: isEqual(products, built.products) ? products : built.products,
  };
}

const isEqual = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);
