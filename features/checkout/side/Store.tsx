import { type RefObject, useEffect } from "react";
import type { ScrollView } from "react-native";

import {
  getBasket,
  partnerAcquiredExceptions,
  trackStoreViewed,
  useBasket,
  useStorageSpot,
} from "@/features/booking";
import { StoreDetails, StoreDetailsSkeleton } from "@/features/store";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";

import { useStoreOperation } from "./RouteStoreProvider";

/** The store, next to the checkout in wide windows. */
export function Store({ scrollViewRef }: { scrollViewRef: RefObject<ScrollView | null> }) {
  const store = useStorageSpot();
  const { hasFailed, retry } = useFailedQuery(useStoreOperation());
  const reservationSource = useBasket(({ basket }) => basket.reservationSource);

  useEffect(() => {
    if (!store?.id) return;
    const { checkIn, checkOut, bags } = getBasket();
    trackStoreViewed({
      store,
      source: "store_page_with_checkout",
      checkInDate: checkIn,
      checkOutDate: checkOut,
      bags,
    });
  }, [store]);

  if (!store) {
    return hasFailed ? (
      <LoadFailed onRetry={() => void retry()} />
    ) : (
      <StoreDetailsSkeleton withMap />
    );
  }
  const { includedInsurance } = partnerAcquiredExceptions({
    partnershipInfo: store.partnershipInfo,
    reservationSource,
    serviceFee: 0,
  });
  return (
    <StoreDetails
      scrollViewRef={scrollViewRef}
      store={store}
      withMap
      withProtection={includedInsurance}
      withStay={false}
      withStoreSuggestions
    />
  );
}
