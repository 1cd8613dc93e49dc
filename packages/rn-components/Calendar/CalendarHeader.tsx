import { tw } from "@tarvik/theme/tw";
import type { DateTime } from "@tarvik/utils/dateTime";
import ChevronLeft from "lucide-react-native/icons/chevron-left";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import type { ComponentType } from "react";
import { View } from "react-native";

import { SmallPressable } from "../SmallPressable";
import { Label2 } from "../typography";

interface CalendarHeaderProps {
  date: DateTime;
  onBackPress: () => void;
  onNextPress: () => void;
}

/** Some languages write month names in lower case. */
const capitalized = (text: string) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();

const monthName = (date: DateTime) =>
  capitalized(date.toLocaleStringGlobal({ month: "long", year: "numeric" }));

export function CalendarHeader({ date, onBackPress, onNextPress }: CalendarHeaderProps) {
  return (
    <View style={tw`z-1 w-full flex-row items-center justify-between`}>
      <PageButton
        Icon={ChevronLeft}
        label={monthName(date.minus({ months: 1 }))}
        onPress={onBackPress}
      />
      <Label2
        selectable={false}
        accessibilityLiveRegion="polite"
        style={tw`mx-1 font-semibold text-black`}
      >
        {monthName(date)}
      </Label2>
      <PageButton
        Icon={ChevronRight}
        label={monthName(date.plus({ months: 1 }))}
        onPress={onNextPress}
        testID="calendar-next-month-button"
      />
    </View>
  );
}

interface PageButtonProps {
  Icon: ComponentType<any>;
  /** The name of the month that the button opens. */
  label: string;
  onPress: () => void;
  testID?: string;
}

function PageButton({ Icon, label, onPress, testID }: PageButtonProps) {
  return (
    <SmallPressable
      room={7}
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={(state) =>
        tw`h-8 w-8 items-center justify-center rounded-md border border-neutral-300 ${state.pressed || (state as { hovered?: boolean }).hovered ? "bg-neutral-100" : "bg-white"}`
      }
    >
      <Icon {...tw`h-4 w-4 text-black`} />
    </SmallPressable>
  );
}
