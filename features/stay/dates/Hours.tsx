import { useDeferredValue, useEffect, useRef } from "react";
import { ScrollView, View } from "react-native";

import { Datadog } from "@tarvik/datadog/datadog";
import { Chip } from "@tarvik/rn-components/Chip";
import { getTextGrowth } from "@tarvik/rn-components/limitTextGrowth";
import { tw } from "@tarvik/theme/tw";
import { formatHours, hoursOf } from "@tarvik/utils/dateTime";

import { getOfferedHours, setTime } from "../changeStay";
import type { StoreSchedule } from "../schedule";
import type { StayDates, StayEnd } from "../types";
import { HoursEmptyState } from "./HoursEmptyState";

interface HoursProps {
  end: StayEnd;
  currentDates: StayDates;
  onDatesChanged: (dates: StayDates) => void;
  schedule: StoreSchedule;
}

/** The distance from one time to the next with text of normal size, in points. */
const STEP = 95;
/** If text grows by more than this factor, times wrap to two lines instead of getting wider. */
const MOST_GROWTH = 1.5;
/** This many times fill the widest column. */
const IN_SIGHT = 6;

/** The half hours of the chosen day, in a row that scrolls. */
export function Hours({ end, currentDates, onDatesChanged, schedule }: HoursProps) {
  const step = Math.round(STEP * Math.min(Math.max(getTextGrowth(), 1), MOST_GROWTH));
  const row = useRef<ScrollView>(null);
  const date = currentDates[end];
  const selected = hoursOf(date);
  const hours = getOfferedHours(date, end, schedule);
  const index = Math.max(hours.indexOf(selected), 0);
  const first = hours[0];
  // Draw the times that are out of view later, so that the sheet opens sooner.
  const isComplete = useDeferredValue(true, false);

  const showSelected = () => row.current?.scrollTo({ x: index * step, animated: false });
  // Scroll again when the day changes, because it has other half hours at the same position.
  // eslint-disable-next-line react-hooks/exhaustive-deps
  useEffect(showSelected, [date.toISODate(), first]);

  if (hours.length === 0) return <HoursEmptyState date={date} schedule={schedule} />;

  function choose(option: number) {
    void Datadog.addAction("[Hours] Selected time option", { option });
    onDatesChanged(setTime(currentDates, end, option, schedule));
  }

  return (
    <ScrollView
      contentContainerStyle={tw`px-5 py-3`}
      horizontal
      onContentSizeChange={showSelected}
      ref={row}
      showsHorizontalScrollIndicator={false}
    >
      {hours.map((option, place) => (
        <View key={option} style={{ width: step }}>
          {(isComplete || Math.abs(place - index) < IN_SIGHT) && (
            <Chip
              isSelected={option === selected}
              onPress={() => choose(option)}
              style={[tw`justify-center px-1`, { width: step - 8 }]}
            >
              {formatHours(option)}
            </Chip>
          )}
        </View>
      ))}
    </ScrollView>
  );
}
