import {
  Children,
  type ReactElement,
  type ReactNode,
  useCallback,
  useEffect,
  useState,
} from "react";
import { ScrollView, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { HeadingFocus } from "@tarvik/rn-components/HeadingFocus";
import { SettledView } from "@tarvik/rn-components/SettledView";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";
import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";
import { isAnswered } from "@tarvik/utils/getQueryErrorMessage";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";

import { isPositiveReview } from "../review";
import { useReview } from "../ReviewProvider";

interface StepProps {
  children: ReactNode;
  /** Shown instead of the "Continue" button. */
  actions?: ReactNode;
  /** If true, going forward leaves out this step. */
  skipIf?: () => boolean;
  /** If true, "Continue" can't be pressed. */
  blockIf?: () => boolean;
  /** The sheet's header has a button back to the step before. */
  hasWayBack?: boolean;
  /** Called when "Continue" has saved the review. */
  onFinish?: () => void;
}

/** One of the stepper's children, which reads all of its properties. */
export const ReviewModalStep = ({ children }: StepProps) => children;

type Step = ReactElement<StepProps>;

interface StepperContextValue {
  goForward: () => void;
  /** Shows the step before, also one that going forward leaves out. */
  goBack: () => void;
  /** Going forward ends the review. */
  isAtEnd: boolean;
  /** Closes the sheet, from any step. */
  close: () => void;
}

const [StepperContext, useReviewModalStepper] = createNonNullableContext<StepperContextValue>(
  "ReviewModalStepper",
  "No ReviewModalStepper found when calling useReviewModalStepper.",
);
export { useReviewModalStepper };

interface Props {
  children: Step[];
  /** Starts with the first step even if that is done already. */
  startsAtFirst: boolean;
  /** Leaves out the steps up to the one with this index. */
  initialStep?: number;
  onFinish: () => void;
  onClose: () => void;
  onStepChange: (isLast: boolean, goBack?: () => void) => void;
}

export function ReviewModalStepper({
  children,
  startsAtFirst,
  initialStep = -1,
  onFinish,
  onClose,
  onStepChange,
}: Props) {
  const steps = Children.toArray(children) as Step[];
  const nextAfter = (index: number) =>
    steps.findIndex(({ props }, other) => other > index && !props.skipIf?.());
  const [index, setIndex] = useState(() => (startsAtFirst ? 0 : nextAfter(initialStep)));
  const isLast = index === steps.length - 1;
  const step = steps[index];
  const hasWayBack = step?.props.hasWayBack === true;
  const goBack = useCallback(() => setIndex((shown) => Math.max(0, shown - 1)), []);
  useEffect(() => {
    onStepChange(isLast, hasWayBack ? goBack : undefined);
    return () => onStepChange(false);
  }, [isLast, hasWayBack, goBack, onStepChange]);

  if (!step) return null;
  const stepper: StepperContextValue = {
    goForward() {
      const next = nextAfter(index);
      if (next < 0) onFinish();
      else setIndex(next);
    },
    goBack,
    isAtEnd: nextAfter(index) < 0,
    close: onClose,
  };
  return (
    <StepperContext value={stepper}>
      <ScrollView
        key={step.key}
        bounces={false}
        contentContainerStyle={tw`items-center px-5 pb-4`}
        keyboardShouldPersistTaps="handled"
        style={tw`w-full`}
        testID="submit-review-modal"
      >
        <HeadingFocus>{step}</HeadingFocus>
      </ScrollView>
      <Actions step={step} />
    </StepperContext>
  );
}

function Actions({ step }: { step: Step }) {
  const { review } = useReview();
  const { bottom } = useSafeAreaInsets();
  // Without a star, there is nothing to continue with.
  if (!review.rating) return <View style={{ height: 12 + bottom }} />;
  return (
    <View style={tw`w-full bg-white shadow-lg`}>
      {/* The buttons of all steps are in the same place. Ignore presses at first, or a double tap
          would press a button of the next step, too. */}
      <SettledView
        key={step.key}
        style={[tw`w-full max-w-[424px] self-center px-5 pt-3`, { paddingBottom: 20 + bottom }]}
      >
        {step.props.actions ?? <ContinueButton {...step.props} />}
      </SettledView>
    </View>
  );
}

function ContinueButton({ blockIf, onFinish }: Pick<StepProps, "blockIf" | "onFinish">) {
  const { t } = useTranslation("rn-app");
  const { review, completeReview, isLoading } = useReview();
  const { goForward, isAtEnd } = useReviewModalStepper();
  const tellFailure = useSaveFailure();
  const goOn = async () => {
    try {
      await completeReview();
    } catch (error) {
      tellFailure(error);
      return;
    }
    onFinish?.();
    goForward();
  };
  return (
    <Button
      disabled={blockIf?.()}
      loading={isLoading}
      variant={isAtEnd && isPositiveReview(review) ? "secondary" : "primary"}
      onPress={() => void goOn()}
    >
      {isAtEnd ? t("cmp.reviewModalStepper.done") : t("cmp.reviewModalStepper.continue")}
    </Button>
  );
}

/** Shows above the open sheet that saving has failed. */
export function useSaveFailure() {
  const { t } = useTranslation();
  const toast = useToast();
  return (error: unknown) =>
    toast.error(
      isAnswered(error) ? t(SOMETHING_WENT_WRONG) : t("modals.submitReviewModal.notSaved"),
    );
}
