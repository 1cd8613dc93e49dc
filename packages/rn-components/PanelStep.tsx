import type { ComponentType, ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import type { ButtonProps } from "./Button";

export interface PanelStepProps {
  title?: string;
  hideBackButton?: boolean;
  children?: ReactNode;
  /** The footer's style on this step. */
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

/** Its other properties are read by the panel's title bar and footer. */
export function PanelStep({ children }: PanelStepProps) {
  return <>{children}</>;
}
