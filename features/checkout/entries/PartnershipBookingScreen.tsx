import { View } from "react-native";

import { ReservationSource } from "@/api/enums";
import { StorageSpotProvider, useStorageSpot } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { BrandedBookingLayout } from "./BrandedBookingLayout";
import { EntryPending } from "./EntryPending";
import { StandardStore } from "./InstantBookingScreen";
import { useBookFromEntry } from "./useBookFromEntry";

/** The screen to which a partner business, such as a hotel, sends its customers. */
export function PartnershipBookingScreen() {
  const { params } = useRouteParams<{ locationId?: string }>();
  return (
    <StorageSpotProvider
      reservationSource={ReservationSource.PartnerAcquired}
      storeId={params.locationId}
    >
      <PartnershipBookingScreenContent />
    </StorageSpotProvider>
  );
}

export function PartnershipBookingScreenContent() {
  const { t } = useTranslation();
  const store = useStorageSpot();
  const book = useBookFromEntry();
  if (!store) return <EntryPending />;
  // The partnership may have ended since the link was made. The store still takes bags.
  if (!store.partnershipInfo) return <StandardStore store={store} />;

  const { id: storeId, formattedLowestPrice: total, partnershipInfo } = store;
  const storeName = store.name ?? "";
  const count = partnershipInfo.freeDays ?? 0;
  const offer = count
    ? {
        title: t("screen.partnershipBooking.freeDaysTitle", { count }),
        text: t("screen.partnershipBooking.freeDaysSubTitle", { count, storeName }),
        price: t("screen.partnershipBooking.notCharged", { count, total }),
      }
    : {
        title: t("screen.partnershipBooking.title2"),
        text: t("screen.partnershipBooking.subTitle2", { storeName }),
        price: t("screen.partnershipBooking.storageCost", { total }),
      };
  return (
    <BrandedBookingLayout
      bookNow={() => {
        Analytics.track(InteractionEvents.BookNowPressed, { storeId });
        book(ReservationSource.PartnerAcquired);
      }}
      content={
        <View style={tw`gap-2`}>
          <Title2 style={tw`text-center text-black md:text-left`}>{offer.title}</Title2>
          <Paragraph1 style={tw`text-center text-neutral-800 md:text-left`}>
            {offer.text}
          </Paragraph1>
        </View>
      }
      ctaNote={offer.price}
      ctaText={t("screen.partnershipBooking.bookNow")}
    />
  );
}
