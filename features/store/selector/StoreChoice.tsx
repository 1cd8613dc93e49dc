import { useState } from "react";
import { Pressable, View } from "react-native";
import Footprints from "lucide-react-native/icons/footprints";

import type { ParsedStorageSpot } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { OpeningStatus } from "@tarvik/opening-hours/openingStatus";
import { RadioMark } from "@tarvik/rn-components/Radio";
import { Separator } from "@tarvik/rn-components/Separator";
import { Label1, Paragraph2 } from "@tarvik/rn-components/typography";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";
import { getWalkingTimeInMinutes } from "@tarvik/utils/getWalkingTimeInMinutes";

import { StoreDetailHeader } from "../header/StoreDetailHeader";
import { useStoreReviewCount } from "../reviews/useStoreReviewCount";

interface StoreChoiceProps {
  store: ParsedStorageSpot;
  isSelected: boolean;
  width: number;
  onPress: () => void;
}

/** One store in the selector. The whole card is a radio button. */
export function StoreChoice({ store, isSelected, width, onPress }: StoreChoiceProps) {
  const { t } = useTranslation();
  const [isHovered, setIsHovered] = useState(false);
  const nickname = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  const reviewCount = useStoreReviewCount({ store });
  const { id, distance, type, rating, openingInfo } = store;
  const isClosed = openingInfo.status === OpeningStatus.IsClosed;
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={isSelected}
      onHoverIn={() => setIsHovered(true)}
      onHoverOut={() => setIsHovered(false)}
      onPress={onPress}
      style={({ pressed }) => {
        const isMarked = isSelected || isHovered || pressed;
        return [
          tw`rounded-xl border bg-white p-4 ${isMarked ? "border-primary" : "border-neutral-200"}`,
          { width, opacity: isClosed ? 0.8 : 1 },
          !isMarked && !isClosed && tw`shadow`,
        ];
      }}
      testID={`store-${id}`}
    >
      {distance > 0 && (
        <View style={tw`mb-2 flex-row items-center gap-1`}>
          <Footprints {...tw`h-4 w-4 text-primary`} />
          <Paragraph2 style={tw`text-neutral-800`}>
            {t("cmp.storeSelector.storeCard.walkingTime", {
              count: getWalkingTimeInMinutes(distance),
            })}
          </Paragraph2>
        </View>
      )}
      <StoreDetailHeader
        nickname={nickname}
        openingInfo={openingInfo}
        rating={rating}
        reviewCount={reviewCount}
        type={type}
        viewStyle={tw`mb-3`}
      />
      <Separator style={tw`mb-3 mt-auto`} />
      <View style={tw`flex-row items-center gap-3`}>
        <RadioMark value={isSelected} />
        <Label1 style={tw`font-bold ${isSelected ? "text-primary" : "text-black"}`}>
          {t("cmp.storeSelector.storeCard.selectThisStore")}
        </Label1>
      </View>
    </Pressable>
  );
}
