import type { StyleProp, TextStyle, ViewStyle } from "react-native";
import CalendarHeart from "lucide-react-native/icons/calendar-heart";

import type { DayHoliday } from "@tarvik/opening-hours/types";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Paragraph } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

export interface HolidayInfoProps {
  holiday: DayHoliday;
  message: (holiday: DayHoliday) => string;
  size?: "xs" | "sm";
  style?: StyleProp<TextStyle & ViewStyle>;
}

/**
 * Says that a holiday may change the opening hours. This is a warning until the store has confirmed
 * its hours.
 */
export function HolidayInfo({ holiday, message, size = "xs", style }: HolidayInfoProps) {
  const text = message(holiday);
  return holiday.isConfirmed ? (
    <Paragraph size={size === "xs" ? 2 : 1} style={[tw`text-neutral-800`, style]}>
      {text}
    </Paragraph>
  ) : (
    <AlertBanner leftIcon={<CalendarHeart />} message={text} type="WARNING" viewStyle={style} />
  );
}
