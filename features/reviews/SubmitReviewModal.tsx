import { useLoyaltyProgram } from "@/features/customer";
import { ConfigValue } from "@tarvik/config/keys";
import { useConfigValue } from "@tarvik/flags/useConfigValue";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Artwork } from "@tarvik/rn-components/Artwork";
import { LuggagePileIllustration } from "@tarvik/rn-components/illustrations/LuggagePileIllustration";

import { CompleteFeedbackStep } from "./complete/CompleteFeedbackStep";
import { CompleteFeedbackStepActions } from "./complete/CompleteFeedbackStepActions";
import { ReviewSheet } from "./kit/ReviewSheet";
import { LoyaltyDiscountBanner } from "./LoyaltyDiscountBanner";
import { isPositiveReview } from "./review";
import { useReview } from "./ReviewProvider";
import { TippingProvider } from "./TippingProvider";

// Created only once, so that React doesn't draw it again with each tap.
const icon = <Artwork of={LuggagePileIllustration} width={112} />;

interface Props {
  visible: boolean;
  /** Starts with the stars even if they were chosen before. */
  startsAtStars?: boolean;
  onFinish: () => void;
  onDismiss: () => void;
}

/** The review of a stay, from the stars to the tip. */
export function SubmitReviewModal(props: Props) {
  const { t } = useTranslation();
  const { reservation } = useReview();
  const { hasCoupon } = useLoyaltyProgram();
  const hasOffer = hasCoupon && Boolean(reservation.isFirstReservation);
  const storeName = reservation.store?.name?.trim() ?? "";
  const offer = hasOffer && {
    title: t("modals.submitReviewModal.title"),
    description: t("modals.submitReviewModal.description", { storeName }),
    preTapExtra: <LoyaltyDiscountBanner />,
  };
  return (
    <TippingProvider reservation={reservation}>
      <ReviewSheet
        {...props}
        {...(offer || { icon })}
        completeFeedbackStep={<CompleteFeedbackStep />}
        completeFeedbackStepActions={<CompleteFeedbackStepActions />}
        skipFeedbackStep={useSkipFeedback()}
      />
    </TippingProvider>
  );
}

/** A remote setting can leave out the question for written feedback after a good rating. */
function useSkipFeedback() {
  const { review } = useReview();
  const [asksForFeedback] = useConfigValue({
    setting: ConfigValue.SubmitReviewAskFeedback,
    defaultValue: true,
  });
  return !asksForFeedback && isPositiveReview(review);
}
