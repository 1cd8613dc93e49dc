import { type ReactNode, type Ref, useState } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";
import Star from "lucide-react-native/icons/star";

import { Analytics } from "@tarvik/analytics/analytics";
import { ReviewEvents } from "@tarvik/analytics/events";
import { useICUTranslation } from "@tarvik/i18n/icuTranslator";
import { useFormatDecimals } from "@tarvik/i18n/numberFormat";
import { useLocale } from "@tarvik/i18n/useTranslation";
import { Chip } from "@tarvik/rn-components/Chip";
import { RatingStars } from "@tarvik/rn-components/RatingStars";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Paragraph2, Title1, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { StoreReviewList, type StoreReviewListProps } from "./StoreReviewList";

export type ReviewOrder = "relevance" | "most-recent";

interface StoreReviewsProps extends Omit<StoreReviewListProps, "showTranslatedReviews" | "style"> {
  store: { rating?: number | null; reviewCount?: number | null };
  orderByMostRecent: boolean;
  onChangeOrder: (order: ReviewOrder) => void;
  /** The count as it is shown, such as "100+". */
  obfuscatedReviewCount?: number | string | null;
  areTranslatedReviewsEnabled?: boolean;
  /** Shown if nobody has rated the store. */
  emptyState?: ReactNode;
  /** Shown instead of the list if that can't be loaded. */
  failure?: ReactNode;
  title?: string;
  iconStyle?: StyleProp<ViewStyle>;
  viewRef?: Ref<View>;
}

/** The store's rating and its written reviews. */
export function StoreReviews({
  store,
  orderByMostRecent,
  onChangeOrder,
  obfuscatedReviewCount,
  areTranslatedReviewsEnabled = false,
  emptyState,
  failure,
  title,
  iconStyle,
  viewRef,
  ...listProps
}: StoreReviewsProps) {
  const { t } = useICUTranslation("rn-app");
  const [showTranslatedReviews, setShowTranslatedReviews] = useState(true);
  const hasTranslation = listProps.reviews.some(
    ({ feedback, translatedFeedback }) => translatedFeedback && translatedFeedback !== feedback,
  );
  return (
    <View collapsable={false} ref={viewRef} style={tw`py-5`}>
      <View style={tw`flex-row items-center gap-2`}>
        <Star {...tw`h-5 w-5 text-neutral-800`} style={iconStyle} />
        <Title5 level={2} style={tw`text-black`}>
          {title ?? t("cmp.storeReviews.rating")}
        </Title5>
      </View>
      {store.rating ? (
        <>
          <Summary obfuscatedReviewCount={obfuscatedReviewCount} store={store} />
          {areTranslatedReviewsEnabled && hasTranslation && (
            <TranslationNotice
              isTranslated={showTranslatedReviews}
              onToggle={() => setShowTranslatedReviews(!showTranslatedReviews)}
            />
          )}
          <OrderChips onChangeOrder={onChangeOrder} orderByMostRecent={orderByMostRecent} />
          {failure ?? (
            <StoreReviewList {...listProps} showTranslatedReviews={showTranslatedReviews} />
          )}
        </>
      ) : (
        emptyState
      )}
    </View>
  );
}

function Summary({
  store: { rating, reviewCount },
  obfuscatedReviewCount,
}: Pick<StoreReviewsProps, "store" | "obfuscatedReviewCount">) {
  const { t } = useICUTranslation("rn-app");
  const formatScore = useFormatDecimals({ minDecimalPlaces: 1, maxDecimalPlaces: 1 });
  const count = reviewCount ?? 0;
  return (
    <View style={tw`mt-3 flex-row items-center gap-3`}>
      <Title1 role="none" style={tw`text-black`}>
        {formatScore(rating ?? 0)}
      </Title1>
      <View style={tw`gap-1`}>
        <RatingStars max={5} ratingScore={rating ?? 0} size={16} />
        <Paragraph2 style={tw`text-neutral-800`}>
          {t("cmp.storeReviews.reviews5", {
            count,
            obfuscatedReviewCount: obfuscatedReviewCount ?? count,
          })}
        </Paragraph2>
      </View>
    </View>
  );
}

function TranslationNotice({
  isTranslated,
  onToggle,
}: {
  isTranslated: boolean;
  onToggle: () => void;
}) {
  const { t } = useICUTranslation("rn-app");
  const { friendlyName: language } = useLocale();

  function toggle() {
    Analytics.track(ReviewEvents.ToggleReviewTranslations, { showOriginal: !isTranslated });
    onToggle();
  }

  return (
    <View style={tw`mt-4 items-start gap-1`}>
      <Paragraph2 style={tw`text-neutral-800`}>
        {isTranslated
          ? t("cmp.storeReviews.textIsAutoTranslated")
          : t("cmp.storeReviews.textIsOriginal")}
      </Paragraph2>
      <SmallPressable accessibilityRole="button" onPress={toggle} room={12}>
        <Paragraph2 style={tw`text-black underline`}>
          {isTranslated
            ? t("cmp.storeReviews.showOriginalText")
            : t("cmp.storeReviews.showTranslatedText2", { language })}
        </Paragraph2>
      </SmallPressable>
    </View>
  );
}

function OrderChips({
  orderByMostRecent,
  onChangeOrder,
}: Pick<StoreReviewsProps, "orderByMostRecent" | "onChangeOrder">) {
  const { t } = useICUTranslation("rn-app");

  function choose(sortBy: ReviewOrder) {
    Analytics.track(ReviewEvents.ReviewsSortBy, { sortBy });
    onChangeOrder(sortBy);
  }

  return (
    <View style={tw`my-4 flex-row flex-wrap gap-2`}>
      <Chip isSelected={!orderByMostRecent} onPress={() => choose("relevance")}>
        {t("cmp.storeReviews.mostRelevant")}
      </Chip>
      <Chip isSelected={orderByMostRecent} onPress={() => choose("most-recent")}>
        {t("cmp.storeReviews.mostRecent")}
      </Chip>
    </View>
  );
}
