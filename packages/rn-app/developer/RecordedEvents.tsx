import { View } from "react-native";
import Activity from "lucide-react-native/icons/activity";

import { type RecordedEvent, useRecordedEvents } from "@tarvik/analytics/recordedEvents";
import { Button } from "@tarvik/rn-components/Button";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { SectionAccordion } from "./SectionAccordion";

/** Showing more events would make the page slow. */
const MAX_SHOWN = 100;

/** The analytics events since the app's start. Only builds without the real service record them. */
export function RecordedEvents() {
  return (
    <SectionAccordion title="Events" icon={<Activity />}>
      <EventList />
    </SectionAccordion>
  );
}

function EventList() {
  const { events, clear } = useRecordedEvents();
  return (
    <>
      <View style={tw`rounded-lg bg-neutral-100 px-3 py-1`}>
        {events.length === 0 && <Paragraph2 style={tw`py-1 text-black`}>None yet</Paragraph2>}
        {events.slice(0, MAX_SHOWN).map((event) => (
          <Event key={event.id} {...event} />
        ))}
      </View>
      <Button onPress={clear} variant="secondary">
        Clear events
      </Button>
    </>
  );
}

function Event({ at, type, name, properties }: RecordedEvent) {
  return (
    <Paragraph2 numberOfLines={8} style={tw`py-1 text-black`}>
      {at.slice(11, 19)} <Text style={tw`font-bold`}>{name ?? type}</Text>{" "}
      {JSON.stringify(properties)}
    </Paragraph2>
  );
}
