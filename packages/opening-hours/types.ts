import type { DateTime } from "@tarvik/utils/dateTime";

/** Lists as the back end sends them: anything in them may be missing. */
export type ServerList<Item> = readonly (Item | null | undefined)[] | null | undefined;

export interface OpeningHour {
  /** 0 is Monday. */
  dayOfWeek?: number | null;
  /** Times of day are "HH:mm:ss". */
  openTime?: string | null;
  closeTime?: string | null;
}

export interface OpeningHourException {
  id?: string | null;
  startDate?: string | null;
  endDate?: string | null;
  openTime?: string | null;
  closeTime?: string | null;
  closed?: boolean | null;
  reason?: string | null;
  holidayId?: string | null;
}

export interface Holiday {
  id?: string | null;
  name?: string | null;
  date?: string | null;
}

/** The fields of a store that its opening hours depend on. */
export interface StoreWithHours {
  openingHours?: ServerList<OpeningHour>;
  openingHourExceptions?: ServerList<OpeningHourException>;
  displayStatus?: string | null;
  city?: { timezone?: string | null } | null;
}

/**
 * A regular window of a weekday. It lasts 24 hours when both times are equal, and
 * runs past midnight when it closes at an earlier time than it opens.
 */
export interface OpeningHourWindow {
  openTime: string;
  closeTime: string;
  /** 0 is Monday. -1 belongs to no day. */
  dayOfWeek: number;
  closed: false;
}

/** Special hours on the days from `startDate` to `endDate`, both included. */
export interface ParsedOpeningHourException {
  id?: string;
  openTime?: string;
  closeTime?: string;
  closed: boolean;
  /** Calendar days at the store: their time of day and time zone don't matter. */
  startDate: DateTime;
  endDate: DateTime;
  reason: string;
  holidayId?: string;
}

export interface DayHoliday extends Holiday {
  /** Whether the store itself has given its hours for the holiday. */
  isConfirmed: boolean;
}

export interface OpenDayHour extends OpeningHourWindow {
  holiday?: DayHoliday;
}

export interface ClosedDay {
  closed: true;
  holiday?: DayHoliday;
  openTime?: undefined;
  closeTime?: undefined;
  dayOfWeek?: undefined;
}

/** The opening hours of a date consist of these: windows, or one entry for a closed day. */
export type DayOpeningHour = OpenDayHour | ClosedDay;

export interface DatedOpeningHour {
  date: DateTime;
  hour: DayOpeningHour;
}
