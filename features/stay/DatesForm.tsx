import { useBasket, useBasketDates, useTimeLimits } from "@/features/booking";
import { getDateTimePickerStrings } from "@tarvik/utils/dateTexts";
import { DateTimePicker } from "@tarvik/rn-components/DateTimePicker";
import type { DateTime } from "@tarvik/utils/dateTime";

import { settleAtStore } from "./settleAtStore";
import type { StayStore } from "./StayFields";

interface DatesFormProps {
  store?: StayStore;
  onDone: () => void;
}

export function DatesForm({ store, onDone }: DatesFormProps) {
  const initialValues = useBasketDates();
  const limits = useTimeLimits({ storageSpot: store, checkInDisabled: false, initialValues });
  const [minStartTime, maxStartTime, minEndTime, maxEndTime] = limits.timeLimit;

  function save(checkIn: DateTime, checkOut: DateTime) {
    useBasket.getState().updateDates(settleAtStore({ checkIn, checkOut }, store));
    onDone();
  }

  return (
    <DateTimePicker
      {...{ minStartTime, maxStartTime, minEndTime, maxEndTime }}
      hideHeader
      initialEndDate={limits.checkOutDate}
      initialStartDate={limits.checkInDate}
      isDateDisabled={limits.isDateDisabled}
      onApply={save}
      onDatesUpdated={limits.handleDateLimits}
      strings={getDateTimePickerStrings(false)}
      viewStyle={{ paddingTop: 0 }}
    />
  );
}
