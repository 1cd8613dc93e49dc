import Navigation from "lucide-react-native/icons/navigation";
import { memo, useMemo } from "react";
import { View } from "react-native";

import {
  getDirectionsForStore,
  parseStorageSpot,
  type Reservation,
  useCICODates,
} from "@/features/booking";
import { InteractionItem } from "@/features/reservation";
import { StoreOpeningHoursAccordion } from "@/features/store";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { DisplayStatus } from "@tarvik/opening-hours/openingStatus";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { Separator } from "@tarvik/rn-components/Separator";
import { tw } from "@tarvik/theme/tw";
import type { DateTime } from "@tarvik/utils/dateTime";
import { useNow } from "@tarvik/utils/useNow";

import { MessageStore } from "./MessageStore";
import { OwnerOnly } from "./OwnerOnly";

/** A line like those above and below it. */
const hours = tw`text-base leading-5`;

type Store = NonNullable<Reservation["store"]>;

/** The day whose hours count: the drop-off's, then the pick-up's, then today for who is late. */
function getNextVisit(reservation: Reservation, checkIn: DateTime, checkOut: DateTime) {
  const { checkedInAt, status, store } = reservation;
  // Nobody drops anything off with a booking that isn't confirmed any more.
  if (!checkedInAt && status === "CONFIRMED") return checkIn;
  const today = storeNow(store as Store);
  return checkOut < today ? today : checkOut;
}

/**
 * The way to the store, its hours, a word with it. Each step away from the page draws that anew,
 * and a week of hours takes long enough to hold up the next screen.
 */
export const StoreInteractions = memo(({ reservation }: { reservation: Reservation }) => {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { params } = useRouteParams<{ utm_source?: string; friend?: string }>();
  const { checkInDate: checkIn, checkOutDate: checkOut } = useCICODates(reservation);
  const store = reservation.store as Store;
  const now = useNow();
  const next = getNextVisit(reservation, checkIn, checkOut);
  const parsedStore = useMemo(
    () =>
      parseStorageSpot({
        // Whether others can still book there is none of this customer's business.
        store: { ...store, displayStatus: DisplayStatus.Open },
        context: { checkIn, checkOut },
      }),
    // Whether it is open goes by the clock, and is told in the language.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [store, checkIn, checkOut, now, t],
  );

  const showWay = () => {
    const hasInstructions = Boolean(store.directions);
    Analytics.track(InteractionEvents.PressedGettingThereCTA, { hasInstructions });
    if (!hasInstructions) return getDirectionsForStore(store);
    // A friend is still one after a reload there.
    const { utm_source, friend } = params;
    const { id: reservationId } = reservation;
    navigation.navigate(AppRoute.Confirmation_GettingThere, { reservationId, utm_source, friend });
  };
  return (
    <View>
      <InteractionItem
        icon={<Navigation />}
        content={t("screen.bookingDetails.storeInteractions.gettingThere")}
        onPress={showWay}
      />
      <Separator />
      <StoreOpeningHoursAccordion
        store={parsedStore}
        from={next}
        showTitle={false}
        defaultExpanded={false}
        ohTagExtraStyle={hours}
        ohTagStyle={hours}
        style={tw`py-[18px]`}
      />
      <Separator />
      {!parsedStore.isLocker && (
        <OwnerOnly>
          <MessageStore reservation={reservation} />
        </OwnerOnly>
      )}
    </View>
  );
});
StoreInteractions.displayName = "StoreInteractions";
