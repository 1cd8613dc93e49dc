import { Pressable, View } from "react-native";
import CalendarDays from "lucide-react-native/icons/calendar-days";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { chosenState } from "@tarvik/rn-components/chosenState";
import { Label2, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { dayCardLook } from "./dayCardLook";

interface CalendarCardProps {
  isSelected: boolean;
  dateString: string;
  onPress: () => void;
}

/** Opens the calendar, for days other than today and tomorrow. */
export function CalendarCard({ isSelected, dateString, onPress }: CalendarCardProps) {
  const { t } = useTranslation();
  return (
    <Pressable
      accessibilityRole="button"
      {...chosenState(isSelected)}
      onPress={onPress}
      style={({ pressed }) => dayCardLook(isSelected, pressed)}
    >
      {isSelected && <Label2 style={tw`text-black`}>{dateString}</Label2>}
      <View style={tw`flex-row items-center gap-1.5`}>
        <CalendarDays {...tw`h-4 w-4 text-primary`} />
        <Paragraph2 style={tw`text-neutral-800`}>
          {isSelected
            ? t("cmp.modals.searchInfoModal.dates.changeDate")
            : t("cmp.modals.searchInfoModal.dates.chooseDate")}
        </Paragraph2>
      </View>
    </Pressable>
  );
}
