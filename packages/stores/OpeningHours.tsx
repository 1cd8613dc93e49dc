import { Fragment, useMemo } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { getDaysOpeningHours } from "@tarvik/opening-hours/openingHours";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import type {
  Holiday,
  OpeningHourWindow,
  ParsedOpeningHourException,
  ServerList,
} from "@tarvik/opening-hours/types";
import { Separator } from "@tarvik/rn-components/Separator";
import { tw } from "@tarvik/theme/tw";
import { type DateTime, getWeekdays, isSameDay } from "@tarvik/utils/dateTime";

import { OpeningHoursDay, type OpeningHoursDayProps } from "./OpeningHoursDay";

export interface OpeningHoursProps extends Pick<
  OpeningHoursDayProps,
  "holidayInfoMessage" | "showHolidays" | "showDayOfMonth"
> {
  openingHours?: readonly OpeningHourWindow[];
  openingHourExceptions?: readonly ParsedOpeningHourException[];
  holidays?: ServerList<Holiday>;
  /** The day whose week is shown. If absent, this is today at the store. */
  start?: DateTime;
  city?: { timezone?: string | null } | null;
  style?: StyleProp<ViewStyle>;
  dayViewStyle?: StyleProp<ViewStyle>;
  dayTextStyle?: OpeningHoursDayProps["textStyle"];
  separatorStyle?: StyleProp<ViewStyle>;
}

/** A week of opening hours, around one of its days. */
export function OpeningHours({
  openingHours,
  openingHourExceptions,
  holidays,
  start,
  city,
  style,
  dayViewStyle,
  dayTextStyle,
  separatorStyle,
  ...dayProps
}: OpeningHoursProps) {
  const selected = start ?? storeNow({ city });
  const days = getWeekdays(selected);
  const firstDay = days[0]!.toISODate();
  const hours = useMemo(
    () =>
      days.map((day) => getDaysOpeningHours(day, openingHours, openingHourExceptions, holidays)),
    // `days` depends only on `firstDay`.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [firstDay, openingHours, openingHourExceptions, holidays],
  );
  return (
    <View style={style}>
      {days.map((date, index) => (
        <Fragment key={index}>
          {index > 0 && <Separator style={separatorStyle} />}
          <OpeningHoursDay
            {...dayProps}
            date={date}
            isSelected={isSameDay(date, selected)}
            openingHours={hours[index]!}
            style={[tw`py-3`, dayViewStyle]}
            textStyle={dayTextStyle}
          />
        </Fragment>
      ))}
    </View>
  );
}
