import { Analytics } from "@tarvik/analytics/analytics";
import { PanelEvents } from "@tarvik/analytics/events";
import { Intercom } from "@tarvik/intercom/intercom";
import { Visibility } from "@tarvik/intercom/types";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";
import { useEffect, useRef, type ReactElement, type ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";
import { useSafeAreaFrame, useSafeAreaInsets } from "react-native-safe-area-context";

import { HeadingFocus } from "./HeadingFocus";
import { lowFrame } from "./lowFrame";
import type { OverlayProps } from "./overlayTypes";
import { PanelFooter } from "./PanelFooter";
import { PanelHeader, type PanelHeaderProps } from "./PanelHeader";
import type { PanelStepProps } from "./PanelStep";
import { SettledView } from "./SettledView";
import { SlideIn } from "./SlideIn";
import { StepEntrance } from "./StepEntrance";

export type PanelSize = "medium" | "large" | "force-medium" | "force-large";

export interface PanelProps
  extends
    Pick<OverlayProps, "visible" | "name" | "onExitAnimationFinish">,
    Pick<PanelHeaderProps, "onBack" | "headerActions" | "headerAddons"> {
  onDismiss: () => void;
  /** The key of each step is its name in analytics. */
  steps: ReactElement<PanelStepProps>[];
  /** The index of the current step. The caller changes it. */
  step?: number;
  /** The index to use if there is no `step`. */
  forceStep?: number;
  size?: PanelSize;
  fromDirection?: "bottom" | "right";
  /** Shows the back button on every step. */
  showBackButton?: boolean;
  hideHeader?: boolean;
  headerStyle?: StyleProp<ViewStyle>;
  headerTitleStyle?: StyleProp<TextStyle>;
  headerTitleWrapperStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  footerStyle?: StyleProp<ViewStyle>;
  /** Added to every "Panel Step" event. */
  eventProperties?: Record<string, unknown>;
}

function widthOf(size: PanelSize | undefined, compact: boolean) {
  if (!size || (compact && !size.startsWith("force-"))) return undefined;
  return size.endsWith("medium") ? 480 : 620;
}

/** A sheet as high as the window, which shows one step after the other. */
export function Panel({
  visible,
  name,
  onDismiss,
  onExitAnimationFinish,
  steps,
  forceStep,
  step = forceStep ?? 0,
  size,
  fromDirection,
  onBack,
  showBackButton = false,
  hideHeader = false,
  headerActions,
  headerAddons,
  headerStyle,
  headerTitleStyle,
  headerTitleWrapperStyle,
  contentStyle,
  footerStyle,
  eventProperties,
}: PanelProps) {
  const compact = prefixMatchSmallOrNative();
  const current = steps[step];
  const stepProps: Partial<PanelStepProps> = current?.props ?? {};

  usePanelEvents({ visible, name, step, stepKey: current?.key, eventProperties });

  useEffect(() => {
    if (compact || !visible) return;
    Intercom.setLauncherVisibility(Visibility.GONE);
    return () => void Intercom.setLauncherVisibility(Visibility.VISIBLE);
  }, [compact, visible]);

  const dismiss = () => {
    Analytics.track(PanelEvents.TogglePanel, { name, visible: false });
    onDismiss();
  };

  return (
    <SlideIn
      visible={visible}
      name={name}
      onDismiss={dismiss}
      onExitAnimationFinish={onExitAnimationFinish}
      fromDirection={fromDirection ?? (compact ? "bottom" : "right")}
      // While the keyboard is open, there is less room than the window's height.
      style={tw`max-h-full`}
    >
      <PanelBody width={widthOf(size, compact)}>
        {!hideHeader && (
          <PanelHeader
            title={stepProps.title}
            showBackButton={showBackButton || (step > 0 && !stepProps.hideBackButton)}
            onBack={onBack}
            onClose={dismiss}
            headerActions={headerActions}
            headerAddons={headerAddons}
            style={headerStyle}
            titleStyle={headerTitleStyle}
            titleWrapperStyle={headerTitleWrapperStyle}
          />
        )}
        <View style={tw`w-full border-t border-neutral-200 md:border-t-2`} />
        <View style={[tw`w-full flex-1`, contentStyle]}>
          <StepEntrance key={current?.key ?? step} sideways={!compact}>
            <HeadingFocus>{current}</HeadingFocus>
          </StepEntrance>
        </View>
        {(stepProps.actionCTA || stepProps.secondaryActionCTA) && (
          <View style={tw`w-full border-t-2 border-neutral-200`} />
        )}
        <SettledView question={step}>
          <PanelFooter {...stepProps} style={stepProps.style ?? footerStyle} />
        </SettledView>
      </PanelBody>
    </SlideIn>
  );
}

/** This is a component of its own, because it needs the insets of the panel's window. */
function PanelBody({ width, children }: { width?: number; children: ReactNode }) {
  const { top, bottom, left, right } = useSafeAreaInsets();
  const frame = useSafeAreaFrame();
  const padding = {
    paddingTop: top,
    paddingBottom: bottom,
    paddingLeft: left,
    paddingRight: right,
  };
  const size = { width: width && Math.min(width, frame.width), height: frame.height };
  return (
    <View {...lowFrame} style={[tw`max-w-full shrink`, padding, size]}>
      {children}
    </View>
  );
}

interface PanelMoment {
  visible: boolean;
  name: string;
  step: number;
  stepKey?: string | null;
  eventProperties?: Record<string, unknown>;
}

function usePanelEvents(moment: PanelMoment) {
  const { visible, step } = moment;
  const latest = useRef(moment);
  useEffect(() => {
    latest.current = moment;
  });
  useEffect(() => {
    if (visible) {
      Analytics.track(PanelEvents.TogglePanel, { name: latest.current.name, visible: true });
    }
  }, [visible]);
  useEffect(() => {
    if (!visible) return;
    const { name, stepKey, eventProperties } = latest.current;
    Analytics.track(PanelEvents.PanelStep, {
      name,
      stepKey: stepKey ?? undefined,
      stepNumber: step,
      ...eventProperties,
    });
  }, [visible, step]);
}
