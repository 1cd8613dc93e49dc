import { tw } from "@tarvik/theme/tw";
import type { DateTime } from "@tarvik/utils/dateTime";
import { Pressable, View } from "react-native";

import { chosenState } from "../chosenState";
import { lightImpact } from "../lightImpact";
import { Text } from "../Text";
import type { CalendarSelectedState } from "./rangeRules";
import { WEEKDAY_MAX_WIDTH } from "./WeekHeader";

export interface DayProps {
  date: DateTime;
  day: number;
  isBeforeMinDate: boolean;
  isSameMonth: boolean;
  selectedState: CalendarSelectedState;
  /** The caller doesn't allow this day. */
  isDisabled: boolean;
  onPress: () => void;
}

const cell = [tw`h-10 flex-1 items-center justify-center`, { maxWidth: WEEKDAY_MAX_WIDTH }];

const looks: Record<CalendarSelectedState, object> = {
  full: tw`rounded-md bg-primary`,
  first: tw`rounded-l-md bg-primary`,
  last: tw`rounded-r-md bg-primary`,
  partial: tw`bg-primary`,
  unselected: tw`bg-white`,
};

export function Day({
  date,
  day,
  isBeforeMinDate,
  isSameMonth,
  selectedState,
  isDisabled,
  onPress,
}: DayProps) {
  if (!isSameMonth) return <View style={[cell, looks.unselected]} />;

  const unavailable = isDisabled || isBeforeMinDate;
  const selected = selectedState !== "unselected";
  const color = selected ? "text-white" : unavailable ? "text-neutral-700" : "text-black";
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={date.toLocaleStringGlobal({
        weekday: "long",
        day: "numeric",
        month: "long",
      })}
      {...chosenState(selected)}
      disabled={unavailable}
      onPress={() => {
        onPress();
        lightImpact();
      }}
      style={[cell, looks[selectedState]]}
    >
      <Text
        selectable={false}
        style={tw`text-xs font-semibold ${color} ${isDisabled ? "line-through" : ""}`}
      >
        {day}
      </Text>
    </Pressable>
  );
}
