import { ProductType } from "@/api/enums";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { currentScreenName } from "@tarvik/navigation/currentScreenName";
import { DateTime, hasSameTime, isSameDay } from "@tarvik/utils/dateTime";

import type { BasketProduct } from "../basket/basket";
import { guarded } from "./guarded";

const toMinute = (date: DateTime) => date.set({ second: 0, millisecond: 0 }).toISO() ?? "";

/** The stay's length and how far ahead it is, in days and hours with fractions. */
export function stayProperties(checkIn: DateTime, checkOut: DateTime, now = DateTime.now()) {
  return {
    checkIn: toMinute(checkIn),
    checkOut: toMinute(checkOut),
    interactionTimestamp: now.toISO(),
    bookingDurationDays: checkOut.diff(checkIn).as("days"),
    bookingDurationHours: checkOut.diff(checkIn).as("hours"),
    numberOfDaysToCheckIn: checkIn.diff(now).as("days"),
    numberOfHoursToCheckIn: checkIn.diff(now).as("hours"),
  };
}

export const trackBags = guarded(
  ({ bags, products }: { bags: number; products?: readonly BasketProduct[] }) => {
    const quantity = (type: ProductType) =>
      products?.find((product) => product.type === type)?.quantity ?? 0;
    Analytics.track(InteractionEvents.ChangeBags, {
      bags,
      standardBags: quantity(ProductType.BagStandard),
      compactBags: quantity(ProductType.BagCompact),
      oddsizeBags: quantity(ProductType.BagOddsize),
      page: currentScreenName,
    });
  },
);

interface ChangedDates {
  checkIn: DateTime;
  checkOut: DateTime;
  prevCheckIn?: DateTime;
  prevCheckOut?: DateTime;
  checkInDisabled: boolean;
  isDefaultDatesFromStoreHours: boolean;
}

export const trackCheckTimes = guarded(
  ({
    checkIn,
    checkOut,
    prevCheckIn,
    prevCheckOut,
    checkInDisabled,
    isDefaultDatesFromStoreHours,
  }: ChangedDates) => {
    const hasNewDay = (date: DateTime, previous?: DateTime) =>
      previous ? !isSameDay(date, previous) : false;
    const hasNewTime = (date: DateTime, previous?: DateTime) =>
      previous ? !hasSameTime(date, previous) : false;
    Analytics.track(InteractionEvents.ChangeCheckTimes, {
      ...stayProperties(checkIn, checkOut),
      sameDayCheckout: isSameDay(checkIn, checkOut),
      changedCheckinDate: hasNewDay(checkIn, prevCheckIn),
      changedCheckoutDate: hasNewDay(checkOut, prevCheckOut),
      changedCheckinTime: hasNewTime(checkIn, prevCheckIn),
      changedCheckoutTime: hasNewTime(checkOut, prevCheckOut),
      checkInDisabled,
      isDefaultDatesFromStoreHours,
      page: currentScreenName,
    });
  },
);
