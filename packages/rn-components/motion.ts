import type { ViewStyle } from "react-native";

type Motion = "fadeIn" | "riseIn" | "fade" | "move";

/** On phones, overlays appear without an animation. Only sheets slide in. */
export const motion: Partial<Record<Motion, ViewStyle>> = {};
