import Navigation from "lucide-react-native/icons/navigation";
import { memo, useMemo } from "react";
import { View } from "react-native";

import { parseStorageSpot, type Reservation, useCICODates } from "@/features/booking";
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

import { getDirectionsForStore } from "../gettingThere/directions";
import { MessageStore } from "./MessageStore";
import { OwnerOnly } from "./OwnerOnly";

/** The same text size as in the rows above and below. */
const hours = tw`text-base leading-5`;

type Store = NonNullable<Reservation["store"]>;

/**
 * The day whose opening hours are shown: that of the drop-off, then that of the pick-up. Customers
 * who are late see today's.
 */
function getNextVisit(reservation: Reservation, checkIn: DateTime, checkOut: DateTime) {
  const { checkedInAt, status, store } = reservation;
  // If the booking isn't confirmed any more, nothing can be dropped off.
  if (!checkedInAt && status === "CONFIRMED") return checkIn;
  const today = storeNow(store as Store);
  return checkOut < today ? today : checkOut;
}

/**
 * Shows the way to the store, its opening hours and its chat. This is memoized because the page
 * renders again whenever the customer leaves it, and the opening hours would delay the next screen.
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
        // This customer has booked already, so it doesn't matter whether the store takes further
        // bookings.
        store: { ...store, displayStatus: DisplayStatus.Open },
        context: { checkIn, checkOut },
      }),
    // `now` and `t` are needed, too: the result says whether the store is open, in the current
    // language.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [store, checkIn, checkOut, now, t],
  );

  const openDirections = () => {
    const hasInstructions = Boolean(store.directions);
    Analytics.track(InteractionEvents.PressedGettingThereCTA, { hasInstructions });
    if (!hasInstructions) return getDirectionsForStore(store);
    // Pass these on, so that after a reload the next screen still knows that a friend is looking.
    const { utm_source, friend } = params;
    const { id: reservationId } = reservation;
    navigation.navigate(AppRoute.Confirmation_GettingThere, { reservationId, utm_source, friend });
  };
  return (
    <View>
      <InteractionItem
        icon={<Navigation />}
        content={t("screen.bookingDetails.storeInteractions.gettingThere")}
        onPress={openDirections}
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
