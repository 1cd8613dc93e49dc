import { useEffect } from "react";

/** For screens rendered without a navigator: they show. */
export const useIsScreenFocused = () => true;
export const useIsShownToAsk = () => true;
export const useScreenFocusEffect = useEffect;
const isFocused = () => true;
export const useAskScreenFocus = () => isFocused;
