import type { RefObject } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { useSafeAreaInsets } from "react-native-safe-area-context";

import type { ParsedStorageSpot } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Separator } from "@tarvik/rn-components/Separator";
import { StoreTagList } from "@tarvik/stores/StoreTag";
import { isHighlyRatedTag } from "@tarvik/stores/storeTags";
import { tw } from "@tarvik/theme/tw";

import { BadgePlace } from "../header/BadgePlace";
import { Header } from "./Header";
import { TOP_BAR_HEIGHT } from "./topBar";
import { type ScrollRef, scrollToView } from "./scrollToView";

interface HeaderContainerProps {
  store: ParsedStorageSpot;
  scrollViewRef: ScrollRef;
  reviewRef: RefObject<View | null>;
  /** The section with the opening hours. */
  ohRef: RefObject<View | null>;
  /** True on the store's own page, where a bar with buttons covers the top. */
  withMap: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The header. A press on the rating or the hours scrolls to their sections. */
export function HeaderContainer({
  store,
  scrollViewRef,
  reviewRef,
  ohRef,
  withMap,
  style,
}: HeaderContainerProps) {
  const { top } = useSafeAreaInsets();
  const covered = withMap ? top + TOP_BAR_HEIGHT : 0;
  const badge = store.tags.find(({ key }) => isHighlyRatedTag(key));

  function showReviews() {
    scrollToView(scrollViewRef, { view: reviewRef, fallback: 800, covered });
    const { rating, reviewCount } = store;
    Analytics.track(InteractionEvents.StoreRatingTagPressed, { rating, reviewCount });
  }

  function showOpeningHours() {
    scrollToView(scrollViewRef, { view: ohRef, fallback: 400, covered });
    const { status } = store.openingInfo;
    Analytics.track(InteractionEvents.StoreOpeningHoursTagPressed, { status });
  }

  return (
    <View style={style}>
      <Header onPressOpeningHoursTag={showOpeningHours} onPressRating={showReviews} store={store} />
      {badge && (
        <BadgePlace>
          <Separator style={tw`mb-2 mt-4`} />
          <StoreTagList tags={[{ type: badge.key }]} />
        </BadgePlace>
      )}
    </View>
  );
}
