import { tw } from "@tarvik/theme/tw";
import { prepareMonthArray, type DateTime } from "@tarvik/utils/dateTime";
import { useMemo } from "react";
import { View } from "react-native";

import { Day, type DayProps } from "./Day";
import { dayOrder, type CalendarSelectedState } from "./rangeRules";

interface DayGridProps {
  /** The first day of the displayed month. */
  currentMonth: DateTime;
  weekStartsOn?: 0 | 1;
  onDateSelected: (day: DateTime) => void;
  isDisabled?: (day: DateTime) => boolean;
  getSelectedState: (day: DateTime) => CalendarSelectedState;
  minDate?: DateTime;
}

export function DayGrid({
  currentMonth,
  weekStartsOn = 0,
  onDateSelected,
  isDisabled,
  getSelectedState,
  minDate,
}: DayGridProps) {
  const weeks = useMemo(() => {
    const cells = prepareMonthArray(currentMonth, { fillWeeks: true, weekStartsOn }).map(
      (date): DayProps => ({
        date,
        day: date.day,
        isBeforeMinDate: minDate ? dayOrder(date) < dayOrder(minDate) : false,
        isSameMonth: date.month === currentMonth.month,
        selectedState: getSelectedState(date),
        isDisabled: isDisabled?.(date) ?? false,
        onPress: () => onDateSelected(date),
      }),
    );
    return Array.from({ length: cells.length / 7 }, (_, week) =>
      cells.slice(week * 7, week * 7 + 7),
    ).filter((week) => week.some(({ isSameMonth }) => isSameMonth));
  }, [currentMonth, weekStartsOn, minDate, isDisabled, getSelectedState, onDateSelected]);

  return weeks.map((week, index) => (
    <View key={index} style={tw`my-0.5 flex-row justify-center bg-neutral-100`}>
      {week.map((cell) => (
        <Day key={cell.date.toISODate()} {...cell} />
      ))}
    </View>
  ));
}
