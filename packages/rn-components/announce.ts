import { AccessibilityInfo } from "react-native";

/** Says something to people who hear the app, wherever they are on the screen. */
export const announce = (text: string) => AccessibilityInfo.announceForAccessibility(text);
