import { tw } from "@tarvik/theme/tw";
import ArrowLeft from "lucide-react-native/icons/arrow-left";
import type { ReactElement, ReactNode } from "react";
import { Pressable, View, type StyleProp, type ViewStyle } from "react-native";

import { Button } from "./Button";
import { Stepper, type StepperState } from "./Stepper";
import { Text } from "./Text";
import { useBackPress } from "./useBackPress";

export interface WizardStepProps {
  label?: string;
  backButtonLabel?: string;
  nextButtonLabel: string;
  nextButtonDisabled?: boolean;
  nextButtonLoading?: boolean;
  children?: ReactNode;
}

/** Only renders its content. The wizard reads the other properties. */
export function WizardStep({ children }: WizardStepProps) {
  return <>{children}</>;
}

export interface WizardProps {
  steps: ReactElement<WizardStepProps>[];
  /** The index of the current step. The caller changes it. */
  active: number;
  showIndicators?: boolean;
  /** The back button only shows on steps after this index. */
  minIndex?: number;
  onBack?: () => void;
  onNext?: () => void;
  onFinish?: () => void;
  viewStyle?: StyleProp<ViewStyle>;
}

const stateAt = (index: number, active: number): StepperState =>
  index === active ? "active" : index < active ? "previous" : "upcoming";

/** A form in steps, with their progress above and the buttons of the current one below. */
export function Wizard({
  steps,
  active,
  showIndicators = true,
  minIndex = 0,
  onBack,
  onNext,
  onFinish,
  viewStyle,
}: WizardProps) {
  useBackPress(active > minIndex ? onBack : undefined);
  const step = steps[active];
  if (!step) {
    throw new Error(
      `[Wizard] Passed ${active} as the active step, but there are only ${steps.length} steps`,
    );
  }
  const { backButtonLabel, nextButtonLabel, nextButtonDisabled, nextButtonLoading } = step.props;
  const showBack = active > minIndex;

  return (
    <View style={viewStyle}>
      {showIndicators && (
        <Stepper
          steps={steps.map(({ props }, index) => ({
            label: props.label,
            state: stateAt(index, active),
          }))}
        />
      )}
      {step}
      <View style={tw`mt-6 flex-row items-center ${showBack ? "justify-between" : "justify-end"}`}>
        {showBack && (
          <Pressable
            testID="Wizard_backButton"
            accessibilityRole="button"
            onPress={onBack}
            style={tw`h-12 flex-row items-center pr-5`}
          >
            <ArrowLeft {...tw`h-5 w-5 text-black`} />
            <Text style={tw`ml-4 font-bold text-neutral-800`}>{backButtonLabel}</Text>
          </Pressable>
        )}
        <Button
          testID="Wizard_nextButton"
          disabled={nextButtonDisabled || nextButtonLoading}
          loading={nextButtonLoading}
          onPress={active === steps.length - 1 ? onFinish : onNext}
        >
          {nextButtonLabel}
        </Button>
      </View>
    </View>
  );
}
