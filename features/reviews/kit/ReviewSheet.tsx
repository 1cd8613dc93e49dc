import { type ReactNode, useCallback, useRef, useState } from "react";
import { useWindowDimensions } from "react-native";

import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { useReview } from "../ReviewProvider";
import { useReviewEvents } from "../useReviewEvents";
import { MainFeedbackStep } from "./MainFeedbackStep";
import { ReviewModalStep, ReviewModalStepper } from "./ReviewModalStepper";
import { WrittenFeedbackStep, WrittenFeedbackStepActions } from "./WrittenFeedbackStep";

const WIDTH = 448;
/** In narrower windows, the sheet fills the screen once a star is chosen. */
const WIDE_WINDOW = 640;

interface Props {
  visible: boolean;
  /** Called when people leave the last step, also by the close button. */
  onFinish: () => void;
  onDismiss: () => void;
  icon?: ReactNode;
  title?: string;
  description?: string;
  preTapExtra?: ReactNode;
  allowMultipleReasons?: boolean;
  startsAtStars?: boolean;
  /** Leaves out the steps up to the one with this index. */
  initialStep?: number;
  skipFeedbackStep: boolean;
  completeFeedbackStep: ReactNode;
  /** Without them, there is a button that ends the review. */
  completeFeedbackStepActions?: ReactNode;
}

/** The steps of a review: stars with reasons, written feedback, thanks. */
export function ReviewSheet({ visible, onFinish, onDismiss, ...content }: Props) {
  const { review, settle } = useReview();
  const eventProps = useOpeningProps(visible);
  const isAtEnd = useRef(false);
  const [goBack, setGoBack] = useState<() => void>();
  const followStep = useCallback((isLast: boolean, goBack?: () => void) => {
    isAtEnd.current = isLast;
    setGoBack(() => goBack);
  }, []);
  const { width } = useWindowDimensions();
  const isCompact = useIsCompact();
  const isFull = isCompact && width < WIDE_WINDOW && Boolean(review.rating);

  const close = () => {
    settle();
    onDismiss();
  };
  const finish = () => {
    settle();
    onFinish();
  };
  return (
    <ResponsiveSlideIn
      content={<Steps {...content} onFinish={finish} onClose={close} onStepChange={followStep} />}
      contentStyle={[tw`p-0`, isFull ? tw`flex-1` : tw`shrink`]}
      eventProps={eventProps}
      headerStyle={tw`shadow-none`}
      name="SubmitReviewModal"
      onBack={goBack}
      onDismiss={() => (isAtEnd.current ? finish() : close())}
      style={[{ maxWidth: WIDTH }, isFull && tw`h-full rounded-t-none`]}
      visible={visible}
    />
  );
}

interface StepsProps extends Omit<Props, "onDismiss" | "visible"> {
  onClose: () => void;
  onStepChange: (isLast: boolean, goBack?: () => void) => void;
}

function Steps({
  startsAtStars = false,
  initialStep,
  skipFeedbackStep,
  completeFeedbackStep,
  completeFeedbackStepActions,
  onFinish,
  onClose,
  onStepChange,
  ...question
}: StepsProps) {
  const { review, persistedReview } = useReview();
  const events = useReviewEvents();
  const isRated = Boolean(persistedReview.completedAt) && persistedReview.rating === review.rating;
  const hasReasons = Boolean(review.reasons?.length);
  const hasFeedback = Boolean(review.feedback);
  return (
    <ReviewModalStepper
      startsAtFirst={startsAtStars}
      {...{ initialStep, onFinish, onClose, onStepChange }}
    >
      <ReviewModalStep
        key="mainFeedbackStep"
        skipIf={() => isRated && hasFeedback}
        blockIf={() => !hasReasons}
        onFinish={events.onFinishSubmitReviewPressed}
      >
        <MainFeedbackStep {...question} />
      </ReviewModalStep>
      <ReviewModalStep
        key="writtenFeedbackStep"
        skipIf={() => skipFeedbackStep || (!hasReasons && hasFeedback)}
        actions={<WrittenFeedbackStepActions />}
        hasWayBack
      >
        <WrittenFeedbackStep />
      </ReviewModalStep>
      <ReviewModalStep key="completeFeedbackStep" actions={completeFeedbackStepActions}>
        {completeFeedbackStep}
      </ReviewModalStep>
    </ReviewModalStepper>
  );
}

/**
 * The analytics properties as they were when the sheet opened. If they changed while it is open,
 * analytics would count another opening.
 */
function useOpeningProps(visible: boolean) {
  const { review, source } = useReview();
  const { id: review_id, rating, reasons } = review;
  const now = { review_source: source, review_id, rating, reasons };
  const [opening, setOpening] = useState({ visible, props: now });
  if (opening.visible !== visible) setOpening({ visible, props: visible ? now : opening.props });
  return opening.props;
}
