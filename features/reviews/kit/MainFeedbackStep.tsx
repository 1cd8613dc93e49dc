import type { ReactNode } from "react";
import { View } from "react-native";

import { useICUTranslation } from "@tarvik/i18n/icuTranslator";
import { ChipGroup } from "@tarvik/rn-components/ChipGroup";
import { GrowView } from "@tarvik/rn-components/GrowView";
import { RatingStars } from "@tarvik/rn-components/RatingStars";
import { Paragraph1, Paragraph2, Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import type { ReviewReason } from "@/api/enums";

import { isPositiveReview } from "../review";
import { useReview } from "../ReviewProvider";
import { useReviewEvents } from "../useReviewEvents";

interface Props {
  icon?: ReactNode;
  title?: string;
  description?: string;
  /** Under the stars, until one is chosen. */
  preTapExtra?: ReactNode;
}

/** The stars, and with them the reasons. */
export function MainFeedbackStep({ icon, title, description, preTapExtra }: Props) {
  const { t } = useICUTranslation("rn-app");
  const { reservation, review, reasons, setReviewRating, setReviewReasons } = useReview();
  const events = useReviewEvents();
  const isRated = Boolean(review.rating);

  return (
    <View style={tw`w-full max-w-96 items-center`}>
      {icon ? <View style={tw`mb-5`}>{icon}</View> : null}
      <Title3 level={2} style={tw`text-center text-black`}>
        {title ?? t("cmp.mainFeedbackStep.title3", { name: reservation.store?.name?.trim() ?? "" })}
      </Title3>
      {!isRated && (
        <Paragraph2 style={tw`mt-2 text-center text-neutral-800`}>
          {description ?? t("cmp.mainFeedbackStep.tapStarToRate")}
        </Paragraph2>
      )}
      <View style={tw`mt-4`}>
        <RatingStars
          max={5}
          ratingScore={review.rating ?? 0}
          size={48}
          onPress={(rating) => {
            setReviewRating(rating);
            events.onReviewRatingSelected(rating);
          }}
        />
      </View>
      {!isRated && preTapExtra}
      <View style={tw`w-full`}>
        <GrowView hide={!isRated} viewStyle={tw`pt-8`}>
          <Paragraph1 style={tw`mb-5 text-center text-black`}>
            {t(
              isPositiveReview(review)
                ? "cmp.mainFeedbackStep.selectAPositiveReason"
                : "cmp.mainFeedbackStep.selectAReasonV2",
            )}
          </Paragraph1>
          <ChipGroup
            isMultiSelect
            items={reasons}
            values={(review.reasons ?? []).filter((reason) => reason !== null)}
            onSelect={(selected: ReviewReason[]) => {
              setReviewReasons(selected);
              events.onReviewReasonSelected(selected);
            }}
            style={tw`justify-center`}
          />
        </GrowView>
      </View>
    </View>
  );
}
