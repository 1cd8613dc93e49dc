import { AccessibilityInfo } from "react-native";

/** Makes screen readers say a text, wherever the focus is. */
export const announce = (text: string) => AccessibilityInfo.announceForAccessibility(text);
