import { Platform, useWindowDimensions, type ViewStyle } from "react-native";

const PHONE_WIDTH = 512;
const START = 20;
const END = 64;

const fadingEnds = {
  row: {
    maskImage: `linear-gradient(to right, transparent, black ${START}px calc(100% - ${END}px), transparent)`,
  } as ViewStyle,
  /** With this space, the first and the last card can be scrolled to where nothing fades. */
  content: { paddingLeft: START, paddingRight: END },
};

/**
 * Styles for a row of cards that scrolls sideways. On phones it reaches the edges of the screen. In
 * larger windows it ends in the middle of the page, so its ends fade instead of cutting a card off.
 */
export function useFadingEnds() {
  const { width } = useWindowDimensions();
  return Platform.OS === "web" && width > PHONE_WIDTH ? fadingEnds : undefined;
}
