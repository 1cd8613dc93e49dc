import type { ReactElement, ReactNode } from "react";
import type { ModalProps as PlatformModalProps } from "react-native";

export interface OverlayProps {
  /** Whether the overlay is open. The caller sets this to false in `onDismiss`. */
  visible: boolean;
  /** The overlay's name in analytics. */
  name: string;
  onDismiss?: () => void;
  eventProps?: Record<string, unknown>;
  /** A component to put around the overlay's content, such as a view that avoids the keyboard. */
  wrapper?: ReactElement;
  /** The overlay's name for screen readers. By default, it is the content's first heading. */
  accessibilityLabel?: string;
  /** Called when the overlay has disappeared from the screen. */
  onExitAnimationFinish?: () => void;
}

export interface OverlayWindowProps extends Omit<PlatformModalProps, "visible" | "children"> {
  /**
   * Whether the window exists. While the overlay closes, it still does, although `active` is false.
   */
  shown: boolean;
  /**
   * Whether the overlay is open. Then it has the focus, and reacts to the back button and Escape.
   */
  active: boolean;
  /** What the phone's or the browser's Back does, if that isn't to close the overlay. */
  onGoBack?: () => void;
  /** The overlay's name for screen readers. By default, it is the content's first heading. */
  accessibilityLabel?: string;
  children?: ReactNode;
}
