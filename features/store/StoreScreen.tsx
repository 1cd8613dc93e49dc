/*
 * Draws the full page of one store. The route's parameters pick the store for StorageSpotProvider,
 * and Page and TopBar each read it from that context with useStorageSpot. While there is no store,
 * the body shows a skeleton, or a retry message once the query has failed. The details replace
 * them when the store arrives, and the booking bar follows if the store's hours allow it.
 * Scrolling changes one piece of state in Page, which gives the top bar its background. Booking
 * leads to the locker page or the checkout, with the stay's parameters.
 */
import { useEffect, useRef, useState } from "react";
import { ScrollView, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import {
  BasketManager,
  getBasket,
  ReferralsProvider,
  StorageSpotProvider,
  trackStoreViewed,
  useMaybeRedirectToInstantBooking,
  useStorageSpot,
} from "@/features/booking";
import { useStayParams, useStoreHours } from "@/features/stay";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useNamePage } from "@tarvik/navigation/pageTitle";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { BackButton } from "@tarvik/rn-components/BackButton";
import { lowFrame } from "@tarvik/rn-components/lowFrame";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";

import { BookBar, BookBarSkeleton } from "./book/BookBar";
import { FavoriteStore } from "./details/FavoriteStore";
import { ShareStore } from "./details/ShareStore";
import { StoreDetails, StoreDetailsSkeleton } from "./details/StoreDetails";
import { MAP_HEIGHT } from "./details/StoreMap";
import { TOP_BAR_HEIGHT } from "./details/topBar";
import { useBackToSearch } from "./useBackToSearch";

/** The page of one store, from which people book it. */
export function StoreScreen() {
  // The `??` below matters: String(undefined) would give the text "undefined", which would pass
  // for a store id.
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

/**
 * Has to be a component of its own: its hooks read what StorageSpotProvider supplies, and
 * StoreScreen, which renders that provider, is outside it.
 */
function Page() {
  useMaybeRedirectToInstantBooking();
  const store = useStorageSpot();
  const name = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  useNamePage(store ? name : undefined);
  // A store that is present outranks a failure: the body looks at `store` first and shows
  // LoadFailed only without one.
  const { hasFailed, retry } = useFailedQuery("GetStorageSpot");
  const isWithinHours = useStoreHours(store);
  const scrollViewRef = useRef<ScrollView>(null);
  // Holds a yes or no instead of the offset, so an event that leaves the answer as it was changes
  // nothing on screen. With a MAP_HEIGHT of 200, an offset of 100 still gives false and 101 gives
  // true.
  const [isPastMap, setIsPastMap] = useState(false);
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();
  // Serves the back button and the booking bar's way to other stores, so both lead to the same
  // place.
  const goBack = useBackToSearch();

  // Waits for the store and runs again if the store object is replaced. The basket is read inside
  // with getBasket, not through a hook, so a later change of dates or bags sends no event by
  // itself.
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

  // Body and booking bar choose their content separately. After a failure without a store, the
  // body offers the retry and there is no bar at all, not even its skeleton.
  return (
    <View {...lowFrame} style={tw`flex-1 bg-white`}>
      <ScrollView
        nestedScrollEnabled
        onScroll={({ nativeEvent }) => setIsPastMap(nativeEvent.contentOffset.y > MAP_HEIGHT / 2)}
        overScrollMode="never"
        ref={scrollViewRef}
        scrollEventThrottle={50}
        showsVerticalScrollIndicator={false}
        style={tw`flex-1`}
      >
        <View style={tw`w-full max-w-[512px] self-center`}>
          {store ? (
            <StoreDetails
              scrollViewRef={scrollViewRef}
              store={store}
              withMap
              withStoreSuggestions
            />
          ) : hasFailed ? (
            <View style={tw`pt-24`}>
              <LoadFailed onRetry={() => void retry()} />
            </View>
          ) : (
            <StoreDetailsSkeleton withMap />
          )}
        </View>
      </ScrollView>
      <TopBar isFilled={isPastMap} onPressBack={goBack} />
      {store && isWithinHours ? (
        <BookBar
          onPressBook={() =>
            navigation.navigate(
              store.isLocker ? AppRoute.Location_Lockers : AppRoute.Checkout,
              getStayParams(),
            )
          }
          onPressOthers={goBack}
          store={store}
        />
      ) : (
        !hasFailed && <BookBarSkeleton />
      )}
    </View>
  );
}

interface TopBarProps {
  onPressBack: () => void;
  /** The page is scrolled so far that its text is under the buttons, no longer the map. */
  isFilled: boolean;
}

/** The buttons above the map. They stay in place when the page scrolls. */
function TopBar({ onPressBack, isFilled }: TopBarProps) {
  // The bar lies over the ScrollView, so it makes room for the status bar itself. With an inset of
  // 47 and a TOP_BAR_HEIGHT of 56, it is 103 high and its buttons sit in the lower 56.
  const { top } = useSafeAreaInsets();
  const store = useStorageSpot();
  // With "box-none" the two outer views take no touches themselves, so people can still drag the
  // map between the buttons. The spacer needs "none" for the same reason.
  return (
    <View
      pointerEvents="box-none"
      style={[
        tw`absolute inset-x-0 top-0 ${isFilled ? "bg-white shadow" : ""}`,
        { height: top + TOP_BAR_HEIGHT, paddingTop: top },
      ]}
    >
      <View
        pointerEvents="box-none"
        style={tw`w-full max-w-[512px] grow flex-row items-center gap-3 self-center px-5`}
      >
        <BackButton onPress={onPressBack} viewStyle={tw`self-center`} />
        <View pointerEvents="none" style={tw`grow`} />
        {store && (
          <>
            <FavoriteStore storeId={store.id} />
            <ShareStore storeId={store.id} storeName={store.nickname ?? ""} />
          </>
        )}
      </View>
    </View>
  );
}
