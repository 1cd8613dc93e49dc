import { useTimeLimits } from "@/features/booking";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { DateTimePicker } from "@tarvik/rn-components/DateTimePicker";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { getCheckInDate, getCheckOutDate, getDateTimePickerStrings } from "@tarvik/utils/dateTexts";
import type { DateTime } from "@tarvik/utils/dateTime";

import { settleAtStore } from "../settleAtStore";
import { moveToStoreHours } from "../stayAtStore";
import type { StayDates, StayStore } from "../types";

export interface DurationPickerProps {
  reservationDates: StayDates;
  setReservationDates: (dates: StayDates) => void;
  /** Called when the dates were applied, and when the picker was closed without that. */
  onDismiss: () => void;
  storageSpot?: StayStore;
  /** The store has the bags already, so only the pick-up can change. */
  checkInDisabled?: boolean;
  /** The next tap on the calendar moves the pick-up day. */
  checkOutFirst?: boolean;
}

/** A calendar and two times of day, with which people choose a stay within a store's hours. */
export function DurationPicker({
  reservationDates,
  setReservationDates,
  onDismiss,
  storageSpot,
  checkInDisabled = false,
  checkOutFirst,
}: DurationPickerProps) {
  const limits = useTimeLimits({ storageSpot, checkInDisabled, initialValues: reservationDates });
  const { checkInDate, checkOutDate, timeLimit } = limits;
  const [minStartTime, maxStartTime, minEndTime, maxEndTime] = timeLimit;
  const now = storeNow(storageSpot);
  const isCompact = prefixMatchSmallOrNative();

  function apply(start: DateTime, end: DateTime) {
    const { checkIn } = reservationDates;
    setReservationDates(
      checkInDisabled
        ? settleAtStore({ checkIn, checkOut: start }, storageSpot, true)
        : moveToStoreHours({ checkIn: start, checkOut: end }, storageSpot),
    );
  }

  return (
    <DateTimePicker
      {...{ minStartTime, maxStartTime, minEndTime, maxEndTime }}
      // In wide windows, the card is next to the dates that it changes, and people close it when
      // they are done.
      applyOnClose={!isCompact}
      checkOutFirst={checkOutFirst}
      firstDay={now}
      formatEndDate={(checkIn, checkOut) => getCheckOutDate(checkIn, checkOut)}
      formatStartDate={(checkIn) => getCheckInDate(checkIn, undefined, now)}
      initialEndDate={checkOutDate}
      initialStartDate={checkInDisabled ? checkOutDate : checkInDate}
      isDateDisabled={limits.isDateDisabled}
      onApply={(start, end) => {
        apply(start, end);
        onDismiss();
      }}
      onClose={isCompact ? onDismiss : undefined}
      onDatesUpdated={limits.handleDateLimits}
      strings={getDateTimePickerStrings(checkInDisabled)}
      type={checkInDisabled ? "datetime" : "datetime-range"}
    />
  );
}
