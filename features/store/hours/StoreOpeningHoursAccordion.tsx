import { type ReactNode, type Ref, useState } from "react";
import { type StyleProp, type TextStyle, View, type ViewStyle } from "react-native";
import Clock from "lucide-react-native/icons/clock";

import { getRelevantHoliday, type ParsedStorageSpot } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import type { OpeningInfo } from "@tarvik/opening-hours/openingInfo";
import { OpeningStatus } from "@tarvik/opening-hours/openingStatus";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { Accordion } from "@tarvik/rn-components/Accordion";
import { HolidayInfo } from "@tarvik/stores/HolidayInfo";
import { OpeningHours } from "@tarvik/stores/OpeningHours";
import { OpeningHoursTag } from "@tarvik/stores/OpeningHoursTag";
import { tw } from "@tarvik/theme/tw";
import type { DateTime } from "@tarvik/utils/dateTime";

import { useHolidayInfoMessage } from "./useHolidayInfoMessage";

interface StoreOpeningHoursAccordionProps {
  store: ParsedStorageSpot;
  /** Shows the week and the holiday of this drop-off, or of today if it is absent. */
  from?: DateTime;
  /** Whether the store is open for a stay, or now if this is absent. */
  opening?: Partial<Pick<OpeningInfo, "text" | "extra" | "color">>;
  viewRef?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  ohTagStyle?: StyleProp<TextStyle>;
  ohTagExtraStyle?: StyleProp<TextStyle>;
  ohTagDivider?: ReactNode;
  showTitle?: boolean;
  defaultExpanded?: boolean;
  onExpand?: () => void;
}

/** Tells whether a store is open. A tap shows the hours of the week. */
export function StoreOpeningHoursAccordion({
  store,
  from,
  opening = store.openingInfo,
  viewRef,
  style,
  ohTagStyle,
  ohTagExtraStyle,
  ohTagDivider,
  showTitle = true,
  defaultExpanded = true,
  onExpand,
}: StoreOpeningHoursAccordionProps) {
  const { t } = useTranslation();
  const holidayInfoMessage = useHolidayInfoMessage();
  const [expanded, setExpanded] = useState(defaultExpanded);
  const { status, openingHours, openingHourExceptions } = store.openingInfo;
  const { text, extra, color } = opening;
  const holiday =
    status === OpeningStatus.Open24
      ? undefined
      : getRelevantHoliday(store, from ?? storeNow(store));

  function toggle() {
    Analytics.track(InteractionEvents.PressedStoreOpeningHoursAccordion);
    setExpanded(!expanded);
    if (!expanded) onExpand?.();
  }

  const statusLine = (
    <View style={tw`shrink gap-1`}>
      <OpeningHoursTag
        {...{ text, extra, color }}
        divider={ohTagDivider}
        extraStyle={ohTagExtraStyle}
        numberOfLines={3}
        style={ohTagStyle}
      />
      {holiday && <HolidayInfo holiday={holiday} message={holidayInfoMessage} />}
    </View>
  );
  return (
    <Accordion
      details={
        <OpeningHours
          city={store.city}
          holidayInfoMessage={holidayInfoMessage}
          holidays={store.city?.holidays}
          openingHourExceptions={openingHourExceptions}
          openingHours={openingHours}
          start={from}
          style={tw`pt-3`}
        />
      }
      expanded={expanded}
      icon={<Clock />}
      onPress={toggle}
      style={style}
      summary={showTitle ? statusLine : undefined}
      title={showTitle ? t("cmp.storeOpeningHoursAccordion.openingHours") : statusLine}
      viewRef={viewRef}
    />
  );
}
