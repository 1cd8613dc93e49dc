import { PixelRatio, type StyleProp, type TextStyle } from "react-native";

/** How many times larger than asked for text is drawn, by its reader's choice. */
export const getTextGrowth = () => PixelRatio.getFontScale();

/** Phones keep to a text's `maxFontSizeMultiplier` by themselves. */
export const limitTextGrowth = (style: StyleProp<TextStyle>, _limit?: number | null) => style;
