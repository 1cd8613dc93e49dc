import { relevantOpeningHourWindow } from "@tarvik/opening-hours/openingHours";
import { OpeningStatus } from "@tarvik/opening-hours/openingStatus";
import {
  parseOpeningHours,
  parseOpeningHoursExceptions,
} from "@tarvik/opening-hours/parseOpeningHours";
import type { Holiday, ServerList, StoreWithHours } from "@tarvik/opening-hours/types";
import type { DateTime } from "@tarvik/utils/dateTime";

/** The partner chain whose check-in code is shown in its own way. */
export const UPS_STORE_TYPE = "The UPS Store";

const REVIEWS_OF_A_KNOWN_STORE = 5;

export const isOpen24Store = (store: { openingInfo: { status?: OpeningStatus } }) =>
  store.openingInfo.status === OpeningStatus.Open24;

export const isHighlyRatedStore = (store: { isHighlyRatedStore: boolean }) =>
  store.isHighlyRatedStore;

export const isUPSStore = (store: { type?: string | null }) => store.type === UPS_STORE_TYPE;

export const isStoreNewOnTarvik = (reviewCount: number) => reviewCount < REVIEWS_OF_A_KNOWN_STORE;

/** The store's id at the maps service. */
export const getStorePlaceId = (store: {
  gmbExternalId?: string | null;
  gmbLocationPlaceId?: string | null;
}) => store.gmbExternalId ?? store.gmbLocationPlaceId ?? undefined;

interface StoreWithHolidays extends StoreWithHours {
  city?: { timezone?: string | null; holidays?: ServerList<Holiday> } | null;
}

/** The holiday that decides about the store's opening hours for a drop-off at that time. */
export function getRelevantHoliday(store: StoreWithHolidays, date: DateTime) {
  return relevantOpeningHourWindow(
    date,
    true,
    parseOpeningHours(store.openingHours),
    parseOpeningHoursExceptions(store.openingHourExceptions),
    store.city?.holidays,
  )?.holiday;
}
