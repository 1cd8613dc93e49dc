import { Calendar } from "@tarvik/rn-components/Calendar";
import { DateTimePicker } from "@tarvik/rn-components/DateTimePicker";
import { Caption } from "@tarvik/rn-components/typography";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";
import { DateTime } from "@tarvik/utils/dateTime";
import { useState } from "react";
import { View } from "react-native";

import { Case, Page } from "./_layout";

const strings = {
  startLabel: "Drop-off",
  endLabel: "Pick-up",
  startTimeLabel: "Drop-off time",
  endTimeLabel: "Pick-up time",
  checkInTimeOn: (day: string) => `Drop-off on ${day}`,
  checkOutTimeOn: (day: string) => `Pick-up on ${day}`,
  submitButton: "Apply",
  cancel: "Cancel",
};
const today = DateTime.now().set({ hour: 10, minute: 10 });
const closedOnSundays = (day: DateTime) => day.weekday === 7;

export default function DatesPage() {
  const [applied, setApplied] = useState("nothing applied yet");
  return (
    <Page title="Dates and times">
      <Caption testID="applied">{applied}</Caption>
      <View style={tw`-mx-5 h-[760px] border-b border-t border-neutral-200`}>
        <DateTimePicker
          initialStartDate={today}
          initialEndDate={today.plus({ days: 2 }).set({ hour: 18 })}
          minStartTime={9.25}
          maxStartTime={20}
          minEndTime={9.25}
          maxEndTime={20}
          isDateDisabled={closedOnSundays}
          strings={strings}
          onApply={(start, end) =>
            setApplied(`${start.toFormat("MM-dd HH:mm")} – ${end.toFormat("MM-dd HH:mm")}`)
          }
        />
      </View>
      {!prefixMatchSmallOrNative() && (
        <Case name="landscape, for wide windows">
          <View style={tw`h-[520px]`}>
            <DateTimePicker
              orientation="landscape"
              hideHeader
              hideButton
              initialStartDate={today}
              initialEndDate={today}
              strings={strings}
            />
          </View>
        </Case>
      )}
      <Case name="one day, weeks from Monday">
        <Calendar weekStartsOn={1} isDateDisabled={closedOnSundays} />
      </Case>
      <Case name="days only">
        <View style={tw`-mx-5 h-[400px]`}>
          <DateTimePicker
            type="date-range"
            hideHeader
            hideButton
            initialStartDate={today.plus({ days: 3 })}
            initialEndDate={today.plus({ days: 6 })}
            strings={strings}
          />
        </View>
      </Case>
    </Page>
  );
}
