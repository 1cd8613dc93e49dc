import type { ComponentType, ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import type { ButtonProps } from "./Button";

export interface PanelStepProps {
  title?: string;
  hideBackButton?: boolean;
  children?: ReactNode;
  /** The style of the footer on this step. */
  style?: StyleProp<ViewStyle>;
  description?: string;
  descriptionCTA?: string;
  onDescriptionCTAClick?: () => void;
  descriptionDisabled?: boolean;
  summary?: string;
  actionCTA?: string;
  onActionClick?: () => void;
  actionCTAIcon?: ComponentType<any>;
  actionCTADisabled?: boolean;
  actionCTALoading?: boolean;
  secondaryActionCTA?: string;
  secondaryActionProps?: ButtonProps;
}

/** Only renders its content. The panel's header and footer read the other properties. */
export function PanelStep({ children }: PanelStepProps) {
  return <>{children}</>;
}
