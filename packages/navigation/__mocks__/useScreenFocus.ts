import { useEffect } from "react";

/** For tests that render a screen without a navigator. The screen counts as being in front. */
export const useIsScreenFocused = () => true;
export const useIsShownToAsk = () => true;
export const useScreenFocusEffect = useEffect;
const isFocused = () => true;
export const useAskScreenFocus = () => isFocused;
