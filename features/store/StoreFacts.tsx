import { type StyleProp, View, type ViewStyle } from "react-native";
import Footprints from "lucide-react-native/icons/footprints";

import type { ParsedStorageSpot } from "@/features/booking";
import { formatDistance } from "@tarvik/i18n/formatDistance";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";
import { Rating } from "@tarvik/rn-components/Rating";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { getWalkingTime } from "@tarvik/stores/getWalkingTime";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { getWalkingTimeInMinutes } from "@tarvik/utils/getWalkingTimeInMinutes";

/** Further than that nobody walks with bags. */
const LONGEST_WALK = 30;
const NEARBY = 50_000;

interface StoreFactsProps {
  store: Pick<ParsedStorageSpot, "rating" | "reviewCount" | "distance">;
  style?: StyleProp<ViewStyle>;
}

/** How good a store is, and how far. */
export function StoreFacts({ store, style }: StoreFactsProps) {
  const { t } = useTranslation();
  const { rating, reviewCount, distance } = store;
  return (
    <View style={[tw`flex-row flex-wrap items-center gap-x-3 gap-y-0.5`, style]}>
      <Rating
        noReviews={t("cmp.storeRating.noReviewsV2")}
        rating={rating}
        reviewCount={reviewCount}
        size="xs"
      />
      {distance > 0 && distance < NEARBY && <Distance meters={distance} />}
    </View>
  );
}

function Distance({ meters }: { meters: number }) {
  const { locale } = useLocale();
  const isWalk = getWalkingTimeInMinutes(meters) < LONGEST_WALK;
  return (
    <View style={tw`flex-row items-center gap-1`}>
      {isWalk && <Footprints color={theme.color("neutral-800")} size={14} />}
      <Paragraph2 style={tw`text-neutral-800`}>
        {isWalk ? getWalkingTime(meters, locale) : formatDistance(meters, locale)}
      </Paragraph2>
    </View>
  );
}
