import { useState } from "react";
import { Pressable, ScrollView } from "react-native";

import { getBasket } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Datadog } from "@tarvik/datadog/datadog";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { isOpenAtTime } from "@tarvik/opening-hours/openingHours";
import { chosenState } from "@tarvik/rn-components/chosenState";
import { Label2, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import type { DateTime } from "@tarvik/utils/dateTime";

import { getOfferedHours, setDay, setDays } from "../changeStay";
import type { StoreSchedule } from "../schedule";
import type { StayDates, StayEnd } from "../types";
import { CalendarCard } from "./CalendarCard";
import { CalendarModal } from "./CalendarModal";
import { dayCardLook } from "./dayCardLook";

interface DatesProps {
  end: StayEnd;
  currentDates: StayDates;
  onDatesChanged: (dates: StayDates) => void;
  schedule: StoreSchedule;
}

const shortDay = (date: DateTime) => date.toLocaleStringGlobal({ month: "short", day: "numeric" });

/** Offers today, tomorrow, and other days on a calendar. */
export function Dates({ end, currentDates, onDatesChanged, schedule }: DatesProps) {
  const { t } = useTranslation();
  const [isCalendarOpen, setIsCalendarOpen] = useState(false);
  const { now } = schedule;
  const isCheckIn = end === "checkIn";
  const days = [
    { name: "Today", title: t("cmp.modals.searchInfoModal.dates.today"), day: now },
    {
      name: "Tomorrow",
      title: t("cmp.modals.searchInfoModal.dates.tomorrow"),
      day: now.plus({ days: 1 }),
    },
  ];
  const selected = currentDates[end].toISODate();
  const isDateDisabled = (day: DateTime) => getOfferedHours(day, end, schedule).length === 0;
  // Don't call the store closed today if it is open now, but has no half hour left.
  const isOpenNow = isOpenAtTime(now, schedule.openingHours, schedule.openingHoursExceptions);
  const isClosed = (day: DateTime) => isDateDisabled(day) && !(day === now && isOpenNow);

  function chooseDay(name: string, day: DateTime) {
    const context = { isCheckIn, currentDates, basket: getBasket() };
    void Datadog.addAction(`[Dates] Pressed '${name}'`, context);
    onDatesChanged(setDay(currentDates, end, day, schedule));
  }

  function openCalendar() {
    Analytics.track(InteractionEvents.SearchBarModalCalendarOpened, { isCheckIn });
    setIsCalendarOpen(true);
  }

  return (
    <ScrollView
      contentContainerStyle={tw`gap-2 px-5 py-1`}
      horizontal
      showsHorizontalScrollIndicator={false}
    >
      {days.map(({ name, title, day }) => (
        <DayCard
          key={name}
          disabled={isDateDisabled(day)}
          isSelected={day.toISODate() === selected}
          onPress={() => chooseDay(name, day)}
          subtitle={
            isClosed(day) ? t("cmp.modals.searchInfoModal.dates.storeClosed") : shortDay(day)
          }
          title={title}
        />
      ))}
      <CalendarCard
        dateString={shortDay(currentDates[end])}
        isSelected={days.every(({ day }) => day.toISODate() !== selected)}
        onPress={openCalendar}
      />
      <CalendarModal
        currentDates={currentDates}
        firstDay={now}
        isCheckIn={isCheckIn}
        // The stay may start and end on any day on which the store takes bags.
        isDateDisabled={(day) => getOfferedHours(day, "checkIn", schedule).length === 0}
        onDatesChanged={(start, last) =>
          onDatesChanged(setDays(currentDates, start, last, schedule))
        }
        onDismiss={() => setIsCalendarOpen(false)}
        visible={isCalendarOpen}
      />
    </ScrollView>
  );
}

interface DayCardProps {
  title: string;
  subtitle: string;
  isSelected: boolean;
  disabled: boolean;
  onPress: () => void;
}

function DayCard({ title, subtitle, isSelected, disabled, onPress }: DayCardProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...chosenState(isSelected)}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => dayCardLook(isSelected, pressed)}
    >
      <Label2 style={tw`${disabled ? "text-neutral-700" : "text-black"}`}>{title}</Label2>
      <Paragraph2 style={tw`text-neutral-800`}>{subtitle}</Paragraph2>
    </Pressable>
  );
}
