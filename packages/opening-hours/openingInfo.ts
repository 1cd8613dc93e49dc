import { icuTranslator } from "@tarvik/i18n/icuTranslator";
import { theme } from "@tarvik/theme/theme";
import { DateTime, Settings, toShortTimeFormat } from "@tarvik/utils/dateTime";

import {
  getDaysOpeningHours,
  getFirstClosingHourAfter,
  getFirstOpeningHourAfter,
  getWeekdayByDate,
  isClosed,
  isOpenAllDay,
  willOpenLater,
} from "./openingHours";
import { hoursOf } from "./isOpenNow";
import { DisplayStatus, displayStatusToOpeningStatus, OpeningStatus } from "./openingStatus";
import { storeNow } from "./storeNow";
import type {
  DayOpeningHour,
  OpeningHourWindow,
  ParsedOpeningHourException,
  StoreWithHours,
} from "./types";
import { toSeconds } from "./wallClock";

export interface OpeningInfoDay {
  date: DateTime;
  openingHours: DayOpeningHour[];
}

/** The texts don't change if the user chooses another language. */
export interface OpeningInfo {
  status?: OpeningStatus;
  text: string;
  /** When it closes or opens again, if that is known. */
  extra: string | null;
  color: string;
  openingHours: OpeningHourWindow[];
  openingHourExceptions: ParsedOpeningHourException[];
  checkIn: OpeningInfoDay;
  checkOut: OpeningInfoDay;
}

export function willStoreOpenLater(store: StoreWithHours) {
  const now = storeNow(store);
  return willOpenLater(now, getDaysOpeningHours(now, ...hoursOf(store)));
}

interface StatusRequest {
  displayStatus?: string | null;
  checkIn: OpeningInfoDay;
  checkOut: OpeningInfoDay;
  hasSelectedDates: boolean;
  /** Only matters if no dates are chosen. */
  isOpenNow: boolean;
}

export function getOpeningStatus({
  displayStatus,
  checkIn,
  checkOut,
  hasSelectedDates,
  isOpenNow,
}: StatusRequest): OpeningStatus | undefined {
  if (displayStatus !== DisplayStatus.Open) {
    return displayStatusToOpeningStatus[displayStatus as DisplayStatus];
  }
  if (!hasSelectedDates) return isOpenNow ? OpeningStatus.IsOpenNow : OpeningStatus.IsClosed;
  const days = [checkIn.openingHours, checkOut.openingHours];
  if (days.every(isOpenAllDay)) return OpeningStatus.Open24;
  return days.every(isClosed) ? OpeningStatus.IsClosed : OpeningStatus.IsOpen;
}

export function getOpeningInfo(
  store: StoreWithHours,
  checkIn: DateTime | null | undefined,
  checkOut: DateTime | null | undefined,
  isOpen: boolean,
): OpeningInfo {
  const [openingHours, openingHourExceptions] = hoursOf(store);
  const now = storeNow(store);
  const toDay = (date: DateTime): OpeningInfoDay => ({
    date,
    openingHours: getDaysOpeningHours(date, openingHours, openingHourExceptions),
  });
  const days = { checkIn: toDay(checkIn ?? now), checkOut: toDay(checkOut ?? now) };
  const status = getOpeningStatus({
    ...days,
    displayStatus: store.displayStatus,
    hasSelectedDates: Boolean(checkIn && checkOut),
    isOpenNow: isOpen,
  });
  return {
    status,
    text: getStatusText(store.displayStatus, isOpen),
    extra: getStatusExtra(now, status, openingHours, openingHourExceptions, isOpen),
    color: theme.color(isOpen ? "green-700" : "red-700"),
    openingHours,
    openingHourExceptions,
    ...days,
  };
}

function getStatusText(displayStatus: string | null | undefined, isOpen: boolean) {
  if (displayStatus === DisplayStatus.OutOfCapacity) {
    return icuTranslator.t("store:helpers.openingHours.fullyBooked");
  }
  return isOpen
    ? icuTranslator.t("store:helpers.openingHours.openNow")
    : icuTranslator.t("store:helpers.openingHours.closed");
}

/** `now` is the time at the store. */
export function getStatusExtra(
  now: DateTime,
  status: OpeningStatus | undefined,
  windows: readonly OpeningHourWindow[],
  exceptions: readonly ParsedOpeningHourException[],
  isOpen: boolean,
): string | null {
  if (!isOpen) return getOpensAtText(now, getFirstOpeningHourAfter(now, windows, exceptions)?.hour);
  if (
    status === OpeningStatus.Open24 ||
    isOpenAllDay(getDaysOpeningHours(now, windows, exceptions))
  ) {
    return icuTranslator.t("store:helpers.openingHours.open24Hours");
  }
  const time = toTimeText(getFirstClosingHourAfter(now, windows, exceptions)?.hour.closeTime);
  return time && icuTranslator.t("store:helpers.openingHours.closesAtV2", { time });
}

function getOpensAtText(now: DateTime, hour: DayOpeningHour | undefined) {
  const time = toTimeText(hour?.openTime);
  if (!time || hour?.dayOfWeek === undefined) return null;
  const today = getWeekdayByDate(now);
  if (hour.dayOfWeek === today) {
    return icuTranslator.t("store:helpers.openingHours.opensAtV2", { time });
  }
  if (hour.dayOfWeek === (today + 1) % 7) {
    return icuTranslator.t("store:helpers.openingHours.opensTomorrow");
  }
  const weekday = now.plus({ days: (hour.dayOfWeek - today + 7) % 7 });
  return icuTranslator.t("store:helpers.openingHours.opensV2", {
    time: weekday.toLocaleStringGlobal({ weekday: "long" }),
  });
}

const timeTexts = new Map<string, string>();

/** Keeps the texts: many stores share their times, and formatting is slow. */
function toTimeText(time: string | undefined) {
  const seconds = toSeconds(time);
  if (seconds === undefined) return null;
  const key = [seconds, Settings.defaultLocale, Settings.defaultHoursSettings?.hour12].join();
  let text = timeTexts.get(key);
  if (text === undefined) {
    // Any date will do on which no clocks change.
    text = toShortTimeFormat(DateTime.utc(2000).plus({ seconds }));
    timeTexts.set(key, text);
  }
  return text;
}
