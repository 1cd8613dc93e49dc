import { storeNow } from "@tarvik/opening-hours/storeNow";
import type { OpeningHourWindow, ParsedOpeningHourException } from "@tarvik/opening-hours/types";
import type { DateTime } from "@tarvik/utils/dateTime";
import { useCallback, useState } from "react";

import type { StayDates } from "../basket/basketDates";
import { getDateLimits, type Hours, isDayBookable, settleStay, type TimeLimit } from "./dateLimits";

interface BookableStore {
  city?: { timezone?: string | null } | null;
  openingInfo: {
    openingHours?: OpeningHourWindow[];
    openingHourExceptions?: ParsedOpeningHourException[];
  };
}

interface TimeLimitsRequest {
  storageSpot?: BookableStore;
  checkInDisabled: boolean;
  initialValues: StayDates;
}

function hoursOf(store: BookableStore | undefined): Hours | undefined {
  const { openingHours, openingHourExceptions } = store?.openingInfo ?? {};
  return openingHours && openingHourExceptions
    ? { openingHours, openingHoursExceptions: openingHourExceptions }
    : undefined;
}

/** Tells a date picker which days and times it may offer at a store. */
export function useTimeLimits({ storageSpot, checkInDisabled, initialValues }: TimeLimitsRequest) {
  const hours = hoursOf(storageSpot);

  const limitsFor = ({ checkIn, checkOut }: StayDates, timeLimit: TimeLimit) =>
    getDateLimits({
      ...hours,
      checkInDate: checkIn,
      checkOutDate: checkOut,
      checkInDisabled,
      timeLimit,
      now: storeNow(storageSpot),
    }) ?? timeLimit;

  // The picker reads its first dates only once, so the store must be able to take them.
  const [start] = useState(() =>
    hours
      ? settleStay(initialValues, { ...hours, now: storeNow(storageSpot), checkInDisabled })
      : initialValues,
  );
  const [state, setState] = useState(() => ({
    stay: start,
    timeLimit: limitsFor(start, []),
    openingHours: hours?.openingHours,
  }));
  if (state.openingHours !== hours?.openingHours) {
    // The store has loaded after the picker was opened.
    setState({
      stay: state.stay,
      timeLimit: limitsFor(state.stay, state.timeLimit),
      openingHours: hours?.openingHours,
    });
  }

  const handleDateLimits = (first: DateTime, second: DateTime) => {
    const stay = checkInDisabled
      ? { checkIn: start.checkIn, checkOut: first }
      : { checkIn: first, checkOut: second };
    setState((held) => ({ ...held, stay, timeLimit: limitsFor(stay, held.timeLimit) }));
  };

  const { openingHours, openingHoursExceptions } = hours ?? {};
  const isDateDisabled = useCallback(
    (date: DateTime) => {
      if (!openingHours || !openingHoursExceptions) return false;
      return !isDayBookable({
        date,
        now: storeNow(storageSpot),
        checkIn: checkInDisabled ? start.checkIn : undefined,
        openingHours,
        openingHoursExceptions,
      });
    },
    [storageSpot, openingHours, openingHoursExceptions, checkInDisabled, start],
  );

  return {
    timeLimit: state.timeLimit,
    isDateDisabled,
    handleDateLimits,
    checkInDate: start.checkIn,
    checkOutDate: start.checkOut,
  };
}
