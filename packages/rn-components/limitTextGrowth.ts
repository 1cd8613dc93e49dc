import type { StyleProp, TextStyle } from "react-native";

/** Phones keep to a text's `maxFontSizeMultiplier` by themselves. */
export const limitTextGrowth = (style: StyleProp<TextStyle>, _limit?: number | null) => style;
