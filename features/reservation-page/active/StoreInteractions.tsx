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
import { Separator } from "@tarvik/rn-components/Separator";
import { tw } from "@tarvik/theme/tw";
import { useNow } from "@tarvik/utils/useNow";

import { MessageStore } from "./MessageStore";
import { OwnerOnly } from "./OwnerOnly";

/** A line like those above and below it. */
const hours = tw`text-base leading-5`;

type Store = NonNullable<Reservation["store"]>;

/**
 * The way to the store, its hours, a word with it. Each step away from the page draws that anew,
 * and a week of hours takes long enough to hold up the next screen.
 */
export const StoreInteractions = memo(({ reservation }: { reservation: Reservation }) => {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { checkInDate: checkIn, checkOutDate: checkOut } = useCICODates(reservation);
  const store = reservation.store as Store;
  const now = useNow();
  const parsedStore = useMemo(
    () => parseStorageSpot({ store, context: { checkIn, checkOut } }),
    // Whether it is open goes by the clock, and is told in the language.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [store, checkIn, checkOut, now, t],
  );

  const showWay = () => {
    const hasInstructions = Boolean(store.directions);
    Analytics.track(InteractionEvents.PressedGettingThereCTA, { hasInstructions });
    if (!hasInstructions) return getDirectionsForStore(store);
    navigation.navigate(AppRoute.Confirmation_GettingThere, { reservationId: reservation.id });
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
        from={checkIn}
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
