import type { ReactElement, ReactNode } from "react";
import type { ModalProps as PlatformModalProps } from "react-native";

export interface OverlayProps {
  /** Owned by the caller, who hides the overlay from `onDismiss`. */
  visible: boolean;
  /** The overlay's name in analytics. */
  name: string;
  onDismiss?: () => void;
  eventProps?: Record<string, unknown>;
  /** Receives the overlay's whole content as its children, such as a view that avoids the keyboard. */
  wrapper?: ReactElement;
  /** Told to screen readers; else the content's first heading is. */
  accessibilityLabel?: string;
  /** Called when the overlay's window has gone. */
  onExitAnimationFinish?: () => void;
}

export interface OverlayWindowProps extends Omit<PlatformModalProps, "visible" | "children"> {
  /** The window is there; it outlives `active` while the overlay closes. */
  shown: boolean;
  /** The overlay is open: it holds the focus and hears the back key and Escape. */
  active: boolean;
  /** Told to screen readers; else the content's first heading is. */
  accessibilityLabel?: string;
  children?: ReactNode;
}
