import { type ReactNode, useCallback, useRef, useState } from "react";
import { useWindowDimensions } from "react-native";

import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { useReview } from "../ReviewProvider";
import { useReviewEvents } from "../useReviewEvents";
import { MainFeedbackStep } from "./MainFeedbackStep";
import { ReviewModalStepper, type ReviewStep } from "./ReviewModalStepper";
import { WrittenFeedbackStep, WrittenFeedbackStepActions } from "./WrittenFeedbackStep";

const WIDTH = 448;
/** Narrower windows give the whole screen to a review that is under way. */
const WIDE_WINDOW = 640;

interface Props {
  visible: boolean;
  /** From the last step, also by its close button. */
  onFinish: () => void;
  onDismiss: () => void;
  icon?: ReactNode;
  title?: string;
  description?: string;
  preTapExtra?: ReactNode;
  startsAtStars?: boolean;
  skipFeedbackStep: boolean;
  completeFeedbackStep: ReactNode;
  completeFeedbackStepActions: ReactNode;
}

/** Stars with their reasons, a line for the store, and thanks. */
export function ReviewSheet({ visible, onFinish, onDismiss, ...content }: Props) {
  const { review, settle } = useReview();
  const eventProps = useOpeningProps(visible);
  const isAtEnd = useRef(false);
  const setIsAtEnd = useCallback((isLast: boolean) => {
    isAtEnd.current = isLast;
  }, []);
  const { width } = useWindowDimensions();
  const isCompact = useIsCompact();
  const isFull = isCompact && width < WIDE_WINDOW && Boolean(review.rating);
  const side = Math.max(0, (width - WIDTH) / 2);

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
      content={<Steps {...content} onFinish={finish} onClose={close} onStepChange={setIsAtEnd} />}
      contentStyle={[tw`p-0`, isFull ? tw`flex-1` : tw`shrink`]}
      eventProps={eventProps}
      headerStyle={tw`shadow-none`}
      name="SubmitReviewModal"
      onDismiss={() => (isAtEnd.current ? finish() : close())}
      style={
        isCompact
          ? [{ left: side, right: side }, isFull && tw`h-full rounded-t-none`]
          : { maxWidth: WIDTH }
      }
      visible={visible}
    />
  );
}

interface StepsProps extends Omit<Props, "onDismiss" | "visible"> {
  onClose: () => void;
  onStepChange: (isLast: boolean) => void;
}

function Steps(props: StepsProps) {
  const { icon, title, description, preTapExtra, startsAtStars = false, ...rest } = props;
  const { review, persistedReview } = useReview();
  const events = useReviewEvents();
  const isRated = Boolean(persistedReview.completedAt) && persistedReview.rating === review.rating;
  const hasReasons = Boolean(review.reasons?.length);
  const steps: ReviewStep[] = [
    {
      key: "mainFeedbackStep",
      content: <MainFeedbackStep {...{ icon, title, description, preTapExtra }} />,
      isSkipped: isRated && Boolean(review.feedback),
      isBlocked: !hasReasons,
      onFinish: events.onFinishSubmitReviewPressed,
    },
    {
      key: "writtenFeedbackStep",
      content: <WrittenFeedbackStep />,
      actions: <WrittenFeedbackStepActions />,
      isSkipped: props.skipFeedbackStep || (!hasReasons && Boolean(review.feedback)),
    },
    {
      key: "completeFeedbackStep",
      content: props.completeFeedbackStep,
      actions: props.completeFeedbackStepActions,
    },
  ];
  return (
    <ReviewModalStepper
      steps={steps}
      startsAtFirst={startsAtStars}
      onFinish={rest.onFinish}
      onClose={rest.onClose}
      onStepChange={rest.onStepChange}
    />
  );
}

/** As they were when the sheet opened: other ones would count as another opening. */
function useOpeningProps(visible: boolean) {
  const { review, source } = useReview();
  const { id: review_id, rating, reasons } = review;
  const now = { review_source: source, review_id, rating, reasons };
  const [opening, setOpening] = useState({ visible, props: now });
  if (opening.visible !== visible) setOpening({ visible, props: visible ? now : opening.props });
  return opening.props;
}
