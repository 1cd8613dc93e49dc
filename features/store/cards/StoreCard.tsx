import { View } from "react-native";
import X from "lucide-react-native/icons/x";

import type { ParsedStorageSpot } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { DisplayStatus } from "@tarvik/opening-hours/openingStatus";
import { FAB } from "@tarvik/rn-components/FAB";
import { Separator } from "@tarvik/rn-components/Separator";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";

import { StoreDetailHeader, StoreDetailHeaderSkeleton } from "../header/StoreDetailHeader";
import { useDistanceOrigin } from "../header/useDistanceOrigin";
import { useStatusForStay, useStayOpening } from "../hours/useStayOpening";
import {
  StoreCardFrame,
  type StoreCardFrameProps,
  StoreCardFrameSkeleton,
} from "../kit/StoreCardFrame";
import { StoreCardFooter, StoreCardFooterSkeleton } from "../kit/StoreCardFooter";
import { StoreCardImage, StoreCardImageSkeleton } from "../kit/StoreCardImage";
import { useStoreReviewCount } from "../reviews/useStoreReviewCount";
import { StorePrice, StorePriceSkeleton } from "./StorePrice";

interface StoreCardProps extends Omit<StoreCardFrameProps, "store" | "isPale" | "children"> {
  store: ParsedStorageSpot;
  /** Shows a button that takes the store off the list. */
  onRemove?: () => void;
  /** The card is on another store's page, and its distance is measured from that store. */
  isBesideStore?: boolean;
  /**
   * The store's status is that of now, not of the stay: a store that is full today may have room
   * later.
   */
  isStatusOfNow?: boolean;
}

const body = (size: "xs" | "sm") =>
  tw`gap-3 ${size === "xs" ? "grow p-4" : "shrink grow basis-0 py-1"}`;

/**
 * The card of a store, used in the wide search, among the favourites and on other stores' pages.
 */
export function StoreCard({
  store,
  size = "xs",
  onRemove,
  isBesideStore = false,
  isStatusOfNow,
  viewStyle,
  ...frameProps
}: StoreCardProps) {
  const { t } = useTranslation();
  const nickname = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  const reviewCount = useStoreReviewCount({ store });
  const opening = useStayOpening(store, { isStatusOfNow });
  const status = useStatusForStay(store, { isStatusOfNow });
  const searched = useDistanceOrigin();
  const origin = isBesideStore ? "" : searched;
  return (
    <View style={viewStyle}>
      <StoreCardFrame
        {...frameProps}
        isPale={status !== DisplayStatus.Open}
        size={size}
        store={store}
        viewStyle={tw`grow`}
      >
        <StoreCardImage
          size={size}
          storeId={store.id}
          type={store.type}
          uuid={store.thumbnail?.externalId}
        />
        <View style={body(size)}>
          <StoreDetailHeader
            distance={origin === undefined ? undefined : store.distance}
            nickname={nickname}
            openingInfo={opening}
            origin={origin}
            rating={store.rating}
            reviewCount={reviewCount}
            size={size}
            tags={store.tags}
            type={store.type}
          />
          {/* In a row of cards, all are as high as the highest one: keep their prices in one line. */}
          <Separator style={size === "xs" && tw`mt-auto`} />
          <StoreCardFooter
            isLocker={store.isLocker}
            priceComponent={
              <StorePrice formattedPrice={store.formattedLowestPrice} isLocker={store.isLocker} />
            }
          />
        </View>
      </StoreCardFrame>
      {/* Next to the card, not inside it: screen readers can't reach a button within a button. */}
      {onRemove && (
        <FAB
          accessibilityLabel={t("cmp.storeCard.removeStore")}
          onPress={onRemove}
          viewStyle={tw`absolute right-3 top-3`}
        >
          <X />
        </FAB>
      )}
    </View>
  );
}

export function StoreCardSkeleton({
  size = "xs",
  ...frameProps
}: Pick<StoreCardFrameProps, "size" | "viewStyle">) {
  return (
    <StoreCardFrameSkeleton {...frameProps} size={size}>
      <StoreCardImageSkeleton size={size} />
      <View style={body(size)}>
        <StoreDetailHeaderSkeleton size={size} type={false} />
        <Separator />
        <StoreCardFooterSkeleton priceComponent={<StorePriceSkeleton size={size} />} />
      </View>
    </StoreCardFrameSkeleton>
  );
}
