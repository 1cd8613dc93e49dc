import { useState } from "react";
import { Pressable, View } from "react-native";
import MapPin from "lucide-react-native/icons/map-pin";

import { ReservationSource } from "@/api/enums";
import { type ParsedStorageSpot, useBasket, useBasketDates } from "@/features/booking";
import {
  StoreRating,
  useHolidayInfoMessage,
  useStayOpening,
  useStoreReviewCount,
} from "@/features/store";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { Button } from "@tarvik/rn-components/Button";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Text } from "@tarvik/rn-components/Text";
import { Title5 } from "@tarvik/rn-components/typography";
import { OpeningHours } from "@tarvik/stores/OpeningHours";
import { OpeningHoursTag } from "@tarvik/stores/OpeningHoursTag";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";
import { isStoreToday } from "@tarvik/utils/dateTexts";
import type { DateTime } from "@tarvik/utils/dateTime";
import { useNow } from "@tarvik/utils/useNow";

import { getTodaysHours } from "./todaysHours";
import { useIsGmbSource } from "./useIsGmbSource";

/** Where the booking is made, and when it is open today. */
export function StoreInfo({ store }: { store: ParsedStorageSpot }) {
  const { text, extra, color, isOfStay } = useStayOpening(store, { isStatusOfNow: true }) ?? {};
  const { checkIn } = useBasketDates();
  const todaysHours = useTodaysHours(store);
  // Show today's hours only for a stay today, and only if the store is open for it. Otherwise the
  // tag says what is wrong, or names the day.
  const isAboutToday = !isOfStay && isStoreToday(checkIn, storeNow(store));
  const hours = isAboutToday ? todaysHours : undefined;
  const [isOpened, setIsOpened] = useState(false);

  function open() {
    const storeStatus = store.openingInfo?.status;
    Analytics.track(InteractionEvents.CheckoutOpeningHoursPressed, { storeStatus });
    setIsOpened(true);
  }

  return (
    <View style={tw`flex-row gap-3 py-4`}>
      <MapPin {...tw`text-primary`} size={20} style={tw`mt-0.5 shrink-0`} />
      <View style={tw`shrink grow gap-1`}>
        <Title5 level={2} style={tw`text-left text-black`}>
          {useStoreName(store)}
        </Title5>
        <View style={tw`flex-row flex-wrap items-center gap-x-2 gap-y-1`}>
          <StoreRating
            rating={store.rating}
            reviewCount={useStoreReviewCount({ store })}
            size="xs"
          />
          {hours && <Text style={[tw`text-sm`, { color }]}>{text}</Text>}
          <Pressable accessibilityRole="button" hitSlop={12} onPress={open} style={tw`shrink`}>
            {hours ? (
              <Text style={tw`text-sm text-black underline`}>{hours}</Text>
            ) : (
              <OpeningHoursTag color={color} extra={extra} numberOfLines={2} text={text} />
            )}
          </Pressable>
        </View>
      </View>
      <OpeningHoursModal
        from={checkIn}
        onDismiss={() => setIsOpened(false)}
        store={store}
        visible={isOpened}
      />
    </View>
  );
}

/** Shows the name by which the customer found the store. */
function useStoreName(store: ParsedStorageSpot) {
  const isWalkIn = useBasket(({ basket }) => basket.reservationSource) === ReservationSource.WalkIn;
  const isGmbSource = useIsGmbSource();
  const nickname = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  if (isWalkIn) return store.name;
  return (isGmbSource && store.gmbLocationName) || nickname;
}

function useTodaysHours(store: ParsedStorageSpot) {
  const { t } = useTranslation();
  // Render each minute, as the store may open or close.
  useNow();
  const { openingHours = [], openingHourExceptions = [] } = store.openingInfo ?? {};
  const holidays = store.city?.holidays;
  const hours = getTodaysHours({
    now: storeNow(store),
    openingHours,
    openingHourExceptions,
    holidays,
  });
  return hours === "24h" ? t("screens.checkout.storeInfo.24hours") : hours?.join(" - ");
}

interface OpeningHoursModalProps {
  store: ParsedStorageSpot;
  /** The first day of the week that is shown. */
  from: DateTime;
  visible: boolean;
  onDismiss: () => void;
}

function OpeningHoursModal({ store, from, visible, onDismiss }: OpeningHoursModalProps) {
  const { t } = useTranslation();
  const holidayInfoMessage = useHolidayInfoMessage();
  const { openingHours, openingHourExceptions } = store.openingInfo ?? {};
  return (
    <ResponsiveSlideIn
      actions={<Button onPress={onDismiss}>{t("modal.openingHoursModal.cta")}</Button>}
      content={
        <OpeningHours
          city={store.city}
          holidayInfoMessage={holidayInfoMessage}
          holidays={store.city?.holidays}
          openingHourExceptions={openingHourExceptions}
          openingHours={openingHours}
          start={from}
        />
      }
      name="OpeningHoursModal"
      onDismiss={onDismiss}
      title={t("modal.openingHoursModal.title")}
      visible={visible}
    />
  );
}
