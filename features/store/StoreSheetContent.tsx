/*
 * Fills a sheet with one store, starting from the entry that the list already has.
 * StoreSheetContent puts the provider for that store's id around Content, which uses the list's
 * entry until the provider delivers the loaded store. The details can therefore show from the
 * first render, while the booking bar waits for the loaded data. Closing, booking and a store that
 * isn't found are left to the parent through callbacks.
 */
import { useMemo, useRef, useState } from "react";
import { ScrollView, View } from "react-native";
import X from "lucide-react-native/icons/x";

import {
  type ParsedStorageSpot,
  parseStorageSpot,
  StorageSpotProvider,
  useBasketDates,
  useStorageSpot,
} from "@/features/booking";
import { useStoreHours } from "@/features/stay";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { FAB } from "@tarvik/rn-components/FAB";
import { SheetDragArea } from "@tarvik/rn-components/Sheet";
import { useControlLabels } from "@tarvik/rn-components/useControlLabels";
import { tw } from "@tarvik/theme/tw";

import { BookBar, BookBarSkeleton } from "./book/BookBar";
import { FavoriteStore } from "./details/FavoriteStore";
import { ShareStore } from "./details/ShareStore";
import { StoreDetails } from "./details/StoreDetails";

interface StoreSheetContentProps {
  /** The store as the list has it. It shows at once, while the rest of its data is loading. */
  store: ParsedStorageSpot;
  /**
   * Called by the close button and also by the booking bar's way to other stores, since those are
   * on the map under the sheet.
   */
  onDismiss: () => void;
  onBook: () => void;
  /** The store is gone. The sheet's own messages would close with it. */
  onNotFound: () => void;
}

/** A store in a sheet over the map. */
export function StoreSheetContent(props: StoreSheetContentProps) {
  return (
    <StorageSpotProvider onNotFound={props.onNotFound} storeId={props.store.id}>
      <Content {...props} />
    </StorageSpotProvider>
  );
}

function Content({ store: listed, onDismiss, onBook }: StoreSheetContentProps) {
  const labels = useControlLabels();
  const loaded = useStorageSpot();
  const isWithinHours = useStoreHours(loaded);
  const { hasFailed, retry } = useFailedQuery("GetStorageSpot");
  const { checkIn, checkOut } = useBasketDates();
  // Until the store is loaded, the list's entry is parsed with the basket's dates. Afterwards the
  // loaded store supplies every field but the distance: with 300 in the list and 0 in the loaded
  // data, the sheet keeps 300. The memo hands StoreDetails the same object while only the scroll
  // position changes.
  const store = useMemo(() => {
    if (!loaded) return parseStorageSpot({ store: listed, context: { checkIn, checkOut } });
    return { ...loaded, distance: listed.distance };
  }, [loaded, listed, checkIn, checkOut]);
  const scrollViewRef = useRef<ScrollView>(null);
  // StoreDetails gets the position itself, so each new offset renders the sheet again. The
  // throttle of 200 ms limits that, and the position can lag behind the finger.
  const [scrolled, setScrolled] = useState(0);

  // A failed load takes only the bar's place: the details from the list stay readable above the
  // retry message.
  return (
    <View style={tw`flex-1`}>
      <SheetDragArea>
        <View style={tw`flex-row gap-3 px-5 pb-3 pt-5`}>
          <FAB accessibilityLabel={labels.close} onPress={onDismiss}>
            <X />
          </FAB>
          <View style={tw`grow`} />
          <FavoriteStore storeId={store.id} />
          <ShareStore storeId={store.id} storeName={store.nickname ?? ""} />
        </View>
      </SheetDragArea>
      <ScrollView
        nestedScrollEnabled
        onScroll={({ nativeEvent }) => setScrolled(nativeEvent.contentOffset.y)}
        overScrollMode="never"
        ref={scrollViewRef}
        scrollEventThrottle={200}
        style={tw`flex-1`}
      >
        <StoreDetails currentScrollYPos={scrolled} scrollViewRef={scrollViewRef} store={store} />
      </ScrollView>
      {loaded && isWithinHours ? (
        <BookBar onPressBook={onBook} onPressOthers={onDismiss} store={store} />
      ) : hasFailed ? (
        <LoadFailed onRetry={() => void retry()} />
      ) : (
        <BookBarSkeleton />
      )}
    </View>
  );
}
