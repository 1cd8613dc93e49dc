import { tw } from "@tarvik/theme/tw";
import {
  composeDate,
  composeDateTime,
  isSameDay,
  Settings,
  type DateTime,
} from "@tarvik/utils/dateTime";
import X from "lucide-react-native/icons/x";
import { useContext, useImperativeHandle, useState, type ReactNode, type Ref } from "react";
import { ScrollView, View, type StyleProp, type ViewStyle } from "react-native";
import { SafeAreaInsetsContext } from "react-native-safe-area-context";

import { Button } from "../Button";
import { Calendar } from "../Calendar";
import { FAB } from "../FAB";
import { Text } from "../Text";
import { Paragraph2 } from "../typography";
import { useControlLabels } from "../useControlLabels";
import { defaultFormatEndDate, defaultFormatStartDate, parseTimeToNumber } from "./dateTexts";
import { pickTime, settleTimes, type ChosenTimes, type Side } from "./timeRules";
import { TimeSelect } from "./TimeSelect";

export { defaultFormatEndDate, defaultFormatStartDate, parseTimeToNumber } from "./dateTexts";

export interface DateTimePickerStrings {
  startLabel: string;
  endLabel: string;
  startTimeLabel: string;
  endTimeLabel: string;
  /**
   * Returns the title for the list of start times. This is a function, because the day's place in
   * it depends on the language.
   */
  checkInTimeOn: (day: string) => string;
  checkOutTimeOn: (day: string) => string;
  submitButton: string;
  cancel: string;
}

export interface DateTimePickerHandle {
  getDateTimes(): { startTime: DateTime; endTime: DateTime };
}

export interface DateTimePickerProps {
  ref?: Ref<DateTimePickerHandle>;
  /** Whether people choose a range of days with times or without, or one day with one time. */
  type?: "datetime-range" | "date-range" | "datetime";
  initialStartDate: DateTime;
  initialEndDate: DateTime;
  /** The first day that can be selected. Without this, it is today on the device. */
  firstDay?: DateTime;
  /** Limits of the time lists in decimal hours: 9.5 is 09:30. */
  minStartTime?: number;
  maxStartTime?: number;
  minEndTime?: number;
  maxEndTime?: number;
  isDateDisabled?: (day: DateTime) => boolean;
  /** Only applies to the start times. */
  isTimeDisabled?: (hours: number) => boolean;
  /** Called whenever the days change. */
  onDatesUpdated?: (start: DateTime, end: DateTime) => void;
  onApply?: (start: DateTime, end: DateTime) => void;
  onClose?: () => void;
  applyOnClose?: boolean;
  strings: Partial<DateTimePickerStrings>;
  formatStartDate?: (start: DateTime) => string;
  formatEndDate?: (start: DateTime, end: DateTime) => string;
  /** "landscape" puts the calendar and the time lists side by side. */
  orientation?: "portrait" | "landscape";
  checkOutFirst?: boolean;
  hideHeader?: boolean;
  hideButton?: boolean;
  viewStyle?: StyleProp<ViewStyle>;
}

/** Where a customer chooses when to drop bags off and when to pick them up. */
export function DateTimePicker({
  ref,
  type = "datetime-range",
  initialStartDate,
  initialEndDate,
  firstDay,
  minStartTime,
  maxStartTime,
  minEndTime,
  maxEndTime,
  isDateDisabled,
  isTimeDisabled,
  onDatesUpdated,
  onApply,
  onClose,
  applyOnClose = false,
  strings,
  formatStartDate = defaultFormatStartDate,
  formatEndDate = defaultFormatEndDate,
  orientation = "portrait",
  checkOutFirst = false,
  hideHeader = false,
  hideButton = false,
  viewStyle,
}: DateTimePickerProps) {
  const insets = useContext(SafeAreaInsetsContext);
  const [dates, setDates] = useState({ start: initialStartDate, end: initialEndDate });
  const [chosen, setChosen] = useState<ChosenTimes>(() => ({
    start: parseTimeToNumber(initialStartDate),
    end: parseTimeToNumber(initialEndDate),
  }));

  const isRange = type !== "datetime";
  const hasTimes = type !== "date-range";
  const shown = hasTimes
    ? settleTimes(chosen, {
        sameDay: isSameDay(dates.start, dates.end),
        start: { min: minStartTime, max: maxStartTime },
        end: isRange ? { min: minEndTime, max: maxEndTime } : {},
      })
    : chosen;
  const result = {
    startTime: composeDateTime(dates.start, shown.start),
    endTime: composeDateTime(dates.end, shown.end),
  };

  useImperativeHandle(ref, () => ({ getDateTimes: () => result }));

  const apply = () => onApply?.(result.startTime, result.endTime);
  const close = () => {
    if (applyOnClose) apply();
    onClose?.();
  };
  const changeDays = (start: DateTime, end: DateTime) => {
    const next = { start: composeDate(dates.start, start), end: composeDate(dates.end, end) };
    setDates(next);
    onDatesUpdated?.(next.start, next.end);
  };

  const timeList = (side: Side) => {
    const isStart = side === "start";
    const bounds = "startBounds" in shown && (isStart ? shown.startBounds : shown.endBounds);
    const title = isStart ? strings.checkInTimeOn : strings.checkOutTimeOn;
    const day = dates[side].toLocaleStringGlobal({ month: "short", day: "numeric" });
    return (
      <TimeSelect
        {...bounds}
        label={isStart ? strings.startTimeLabel : strings.endTimeLabel}
        labelStyle={tw`font-semibold text-black`}
        initialValue={shown[side]}
        onChange={(hours) => setChosen(pickTime(shown, side, hours))}
        isTimeDisabled={isStart ? isTimeDisabled : undefined}
        titleString={title?.(day) ?? day}
        doneString={strings.submitButton}
        cancelString={strings.cancel}
      />
    );
  };

  const calendar = (
    <Calendar
      type={isRange ? "range" : "single"}
      initialStartDate={dates.start}
      initialEndDate={dates.end}
      firstDay={firstDay}
      weekStartsOn={Settings.defaultWeekSettings?.firstDay === 7 ? 0 : 1}
      onDatesChange={changeDays}
      isDateDisabled={isDateDisabled}
      checkOutFirst={checkOutFirst}
    />
  );

  return (
    <View style={[tw`flex-1 bg-white`, { paddingTop: insets?.top }, viewStyle]}>
      <ScrollView style={tw`flex-1`}>
        {!hideHeader && (
          <Header onClose={close}>
            <HeaderDate label={strings.startLabel} date={formatStartDate(dates.start)} />
            {isRange && (
              <HeaderDate label={strings.endLabel} date={formatEndDate(dates.start, dates.end)} />
            )}
          </Header>
        )}
        {orientation === "portrait" ? (
          <>
            <View style={tw`px-5 pb-9 pt-7`}>{calendar}</View>
            {hasTimes && (
              // The lists move to separate rows if they don't fit. A time that is cut off wouldn't
              // show whether it is in the morning or in the evening.
              <View
                style={tw`flex-row flex-wrap items-end gap-6 border-t border-neutral-300 px-5 py-8`}
              >
                <View style={tw`min-w-[136px] flex-1`}>{timeList("start")}</View>
                {isRange && <View style={tw`min-w-[136px] flex-1`}>{timeList("end")}</View>}
              </View>
            )}
          </>
        ) : (
          <View style={tw`flex-row`}>
            <View style={tw`flex-1 pb-9 pt-7`}>
              <View
                style={tw`min-h-[72px] min-w-[440px] rounded-lg border border-neutral-200 px-5 py-6`}
              >
                {calendar}
              </View>
            </View>
            {hasTimes && (
              <View style={tw`ml-[50px] justify-center gap-10 px-5 py-8`}>
                <View style={tw`min-w-[354px]`}>{timeList("start")}</View>
                {isRange && <View style={tw`min-w-[354px]`}>{timeList("end")}</View>}
              </View>
            )}
          </View>
        )}
      </ScrollView>
      {!hideButton && (
        <View
          style={[
            tw`rounded-t-lg bg-white p-5 shadow-lg`,
            { paddingBottom: 20 + (insets?.bottom ?? 0) },
          ]}
        >
          <Button onPress={apply}>{strings.submitButton}</Button>
        </View>
      )}
    </View>
  );
}

function Header({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  const labels = useControlLabels();
  return (
    <View style={tw`flex-row items-center border-b border-neutral-300 p-5`}>
      <FAB accessibilityLabel={labels.close} onPress={onClose}>
        <X />
      </FAB>
      <View style={tw`ml-7 flex-1 flex-row gap-4`}>{children}</View>
    </View>
  );
}

function HeaderDate({ label, date }: { label?: string; date: string }) {
  return (
    <View style={tw`flex-1`}>
      <Paragraph2 style={tw`mb-2 text-neutral-800`}>{label}</Paragraph2>
      <Text
        // Both dates are in one row. If they were larger, their words would break.
        maxFontSizeMultiplier={1.2}
        style={tw`text-xl font-bold text-black`}
      >
        {date}
      </Text>
    </View>
  );
}
