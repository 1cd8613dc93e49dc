import { PixelRatio, type StyleProp, type TextStyle } from "react-native";

/** How large people have set the texts on their device. 2 means twice the normal size. */
export const getTextGrowth = () => PixelRatio.getFontScale();

/** Phones apply a text's `maxFontSizeMultiplier` by themselves. */
export const limitTextGrowth = (style: StyleProp<TextStyle>, _limit?: number | null) => style;
