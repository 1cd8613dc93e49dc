import { useEffect } from "react";
import { ScrollView, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import ArrowLeft from "lucide-react-native/icons/arrow-left";

import {
  BasketManager,
  getBasket,
  ReferralsProvider,
  StorageSpotProvider,
  trackStoreViewed,
  useStorageSpot,
} from "@/features/booking";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { FAB } from "@tarvik/rn-components/FAB";
import { useControlLabels } from "@tarvik/rn-components/useControlLabels";
import { tw } from "@tarvik/theme/tw";

import { BookBar } from "./BookBar";
import { StoreDetails, StoreDetailsSkeleton } from "./StoreDetails";
import { useStoreHours } from "@/features/stay";
import { useBackToSearch } from "./useBackToSearch";

/** One place that keeps bags, and the way to book it. */
export function StoreScreen() {
  const { params } = useRouteParams();
  return (
    <ReferralsProvider urlParams={params}>
      <BasketManager />
      <StorageSpotProvider storeId={String(params.locationId ?? "")}>
        <Page />
      </StorageSpotProvider>
    </ReferralsProvider>
  );
}

function Page() {
  const store = useStorageSpot();
  const { hasFailed, retry } = useFailedQuery("GetStorageSpot");
  const isWithinHours = useStoreHours(store);

  useEffect(() => {
    if (!store?.id) return;
    const { checkIn, checkOut, bags } = getBasket();
    trackStoreViewed({
      store,
      source: "store_page",
      checkInDate: checkIn,
      checkOutDate: checkOut,
      bags,
    });
  }, [store]);

  return (
    <View style={tw`flex-1 bg-white`}>
      <ScrollView style={tw`flex-1`}>
        <View style={tw`w-full max-w-[512px] self-center`}>
          {store ? (
            <StoreDetails store={store} />
          ) : hasFailed ? (
            <View style={tw`pt-24`}>
              <LoadFailed onRetry={() => void retry()} />
            </View>
          ) : (
            <StoreDetailsSkeleton />
          )}
        </View>
      </ScrollView>
      <BackButton />
      {store && isWithinHours && <BookBar store={store} />}
    </View>
  );
}

function BackButton() {
  const { top } = useSafeAreaInsets();
  const labels = useControlLabels();
  const goBack = useBackToSearch();
  return (
    <FAB
      accessibilityLabel={labels.back}
      onPress={goBack}
      viewStyle={[tw`absolute left-5`, { top: top + 16 }]}
    >
      <ArrowLeft />
    </FAB>
  );
}
