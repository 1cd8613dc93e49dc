import type { ViewStyle } from "react-native";

type Motion = "fadeIn" | "riseIn" | "fade" | "move";

/** On the phone overlays take their place at once; the sheet alone slides. */
export const motion: Partial<Record<Motion, ViewStyle>> = {};
