import { Pressable, View } from "react-native";

import { type ParsedStorageSpot, useBasketBags, useBasketDates } from "@/features/booking";
import { getCheckInAndOutDatesText } from "@tarvik/utils/dateTexts";
import { StoreFacts, StorePicture } from "@/features/store";
import { OpeningHoursTag } from "@tarvik/stores/OpeningHoursTag";
import { useStayParams } from "@/features/stay";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { Button } from "@tarvik/rn-components/Button";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Caption, Title4, Title5 } from "@tarvik/rn-components/typography";
import { StoreTag } from "@tarvik/stores/StoreTag";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { StoreTagType } from "@tarvik/stores/storeTags";
import { tw } from "@tarvik/theme/tw";

import { StorePrice, useOpening } from "./StoreRow";
import { useStayPrice } from "./useStayPrice";

const hours = [StoreTagType.OpenAllTime, StoreTagType.OpenLate];

interface FirstChoiceCardProps {
  store: ParsedStorageSpot;
  onPress: (storeId: string) => void;
}

/** The store that suits at once, with its price for the whole stay. */
export function FirstChoiceCard({ store, onPress }: FirstChoiceCardProps) {
  const name = useStoreNickname({ store });
  const opening = useOpening(store);
  // The line above it tells the hours already.
  const tag = store.tags.find(({ key }) => !hours.includes(key));
  return (
    <View style={tw`overflow-hidden rounded-xl bg-white shadow-md`}>
      <Pressable
        accessibilityRole="button"
        onPress={() => onPress(store.id)}
        style={({ pressed }) => (pressed ? tw`opacity-80` : undefined)}
        testID={`store-${store.id}`}
      >
        <StorePicture
          height={288}
          isFirst
          style={tw`h-36 w-full`}
          uuid={store.thumbnail?.externalId}
          width={690}
        />
        <View style={tw`gap-1 px-4 pb-3 pt-3.5`}>
          <Title5 numberOfLines={2} style={tw`text-black`}>
            {name}
          </Title5>
          <StoreFacts store={store} />
          <OpeningHoursTag {...opening} numberOfLines={2} />
          {tag && <StoreTag type={tag.key} viewStyle={tw`mt-1`} />}
        </View>
      </Pressable>
      <StayPrice store={store} />
    </View>
  );
}

function StayPrice({ store }: { store: ParsedStorageSpot }) {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();
  const { price, isLoading, isRefused } = useStayPrice(store);
  const bags = useBasketBags();
  const { checkIn, checkOut } = useBasketDates();
  const { checkOutText } = getCheckInAndOutDatesText(checkIn, checkOut);
  return (
    <View style={tw`mx-4 flex-row flex-wrap items-center gap-3 border-t border-neutral-100 py-3`}>
      <View aria-busy={isLoading} aria-live="polite" style={tw`min-w-32 flex-1`}>
        {isRefused ? (
          <StorePrice isLocker={store.isLocker} price={store.formattedLowestPrice} />
        ) : price ? (
          <Title4 level={3} style={tw`text-black ${isLoading ? "opacity-40" : ""}`}>
            {price}
          </Title4>
        ) : (
          <Skeleton style={tw`my-1 h-5 w-20`} />
        )}
        <Caption style={tw`text-neutral-800`}>
          {t("screen.search.searchFilter.bagCount", { count: bags })} ·{" "}
          {t("helper.date.endLabel_v3")} {checkOutText}
        </Caption>
      </View>
      <Button
        onPress={() =>
          navigation.navigate(AppRoute.Checkout, { ...getStayParams(), locationId: store.id })
        }
      >
        {t("screen.locationDetails.bookThisStoreV2")}
      </Button>
    </View>
  );
}

export function FirstChoiceCardSkeleton() {
  return (
    <View style={tw`overflow-hidden rounded-xl bg-white shadow-md`}>
      <Skeleton style={tw`h-36 rounded-none`} />
      <View style={tw`gap-2.5 px-4 py-4`}>
        <Skeleton style={tw`h-5 w-48 max-w-full`} />
        <Skeleton style={tw`h-3.5 w-32`} />
        <Skeleton style={tw`h-3.5 w-44 max-w-full`} />
      </View>
      <View style={tw`mx-4 flex-row items-center justify-between border-t border-neutral-100 py-3`}>
        <Skeleton style={tw`h-6 w-20`} />
        <Skeleton style={tw`h-12 w-40 shrink rounded-full`} />
      </View>
    </View>
  );
}
