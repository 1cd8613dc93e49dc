import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { FormInput } from "@tarvik/rn-components/FormInput";
import { getTextGrowth } from "@tarvik/rn-components/limitTextGrowth";
import { Label2, Paragraph2, Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { getTranslatedReviewReason, isPositiveReview } from "../review";
import { useReview } from "../ReviewProvider";
import { useReviewEvents } from "../useReviewEvents";
import { useReviewModalStepper, useSaveFailure } from "./ReviewModalStepper";

/** Asks for written feedback about the store. */
export function WrittenFeedbackStep() {
  const { t } = useTranslation("rn-app");
  const { review, typedFeedback, setTypedFeedback } = useReview();
  const reasons = (review.reasons ?? []).filter((reason) => reason !== null);

  return (
    <View style={tw`w-full max-w-96`}>
      <Title3 level={2} style={tw`mt-1 text-left text-black`}>
        {t("cmp.badReviewFeedbackSection.titleV3")}
      </Title3>
      {reasons.length > 0 && (
        <View style={tw`mt-5`}>
          <Paragraph2 style={tw`text-neutral-800`}>
            {t("cmp.badReviewFeedbackSection.youSelectedV2")}
          </Paragraph2>
          <Label2>{reasons.map(getTranslatedReviewReason).join(", ")}</Label2>
        </View>
      )}
      <FormInput
        multiline
        defaultValue={typedFeedback}
        inputStyle={[tw`py-3`, { height: 100 * getTextGrowth() }]}
        label={t("screen.reviewFeedbackInput.labelV2")}
        onChangeText={setTypedFeedback}
        placeholder={t(
          isPositiveReview(review)
            ? "cmp.badReviewFeedbackSection.inputPlaceholderPositive"
            : "cmp.badReviewFeedbackSection.inputPlaceholder",
        )}
        returnKeyType="done"
        textAlignVertical="top"
        viewStyle={tw`mt-5`}
      />
    </View>
  );
}

export function WrittenFeedbackStepActions() {
  const { t } = useTranslation("rn-app");
  const { review, typedFeedback, isLoading, submitFeedback } = useReview();
  const { goForward } = useReviewModalStepper();
  const events = useReviewEvents();
  const tellFailure = useSaveFailure();
  const hasText = typedFeedback.trim() !== "";
  const mayBeSkipped = isPositiveReview(review) || !review.reasons?.includes("OTHER");

  const save = () => submitFeedback().then(goForward, tellFailure);
  const skip = () => {
    events.onFeedbackSkipped();
    // If somebody has deleted their published words, save that: the words must not stay public.
    if (review.feedback) void save();
    else goForward();
  };
  return (
    <View style={tw`gap-3`}>
      <Button
        disabled={!hasText}
        loading={isLoading}
        onPress={() => {
          events.onFeedbackSubmitted(typedFeedback.trim());
          void save();
        }}
      >
        {t("cmp.badReviewFeedbackSection.submit")}
      </Button>
      {!hasText && mayBeSkipped && (
        <Button disabled={isLoading} variant="ghost" onPress={skip}>
          {t("cmp.badReviewFeedbackSection.skip")}
        </Button>
      )}
    </View>
  );
}
