import { theme } from "@tarvik/theme/theme";
import { fontFace } from "@tarvik/theme/tw";
import { Platform } from "react-native";

export const palette = {
  primary100: "#EBEBFF",
  primary200: "#EBEBFF",
  primary300: "#454CED",
  primary400: "#353ABD",
  primary500: "#353ABD",
  secondary100: "#E2FFF8",
  secondary200: "#E2FFF8",
  secondary300: "#18FCD3",
  secondary400: "#3AB195",
  secondary500: "#3AB195",
  error100: "#FED6D3",
  error200: "#FED6D3",
  error300: "#FF4858",
  error400: "#AC2530",
  error500: "#AC2530",
  background50: "#FFFFFF",
  background100: "#EEEEEE",
  background200: "#E0E0E0",
  background300: "#BDBDBD",
  background400: "#393939",
  background500: "#2C2C2C",
  background600: "#161616",
  background700: "#000000",
  overlay01: "rgba(0,0,0,0.55)",
  overlay02: "rgba(0,0,0,0.32)",
  information: "#EBEBFF",
  highlight: "#FEF8D4",
  transparent: "transparent",
  onBackgroundLight01: "#71717a",
  onBackgroundLight02: "#71717a",
  onBackgroundLight03: "#71717a",
  onBackgroundLight04: "#FFFFFF",
  onBackgroundDark01: "rgba(255,255,255,0.88)",
  onBackgroundDark02: "rgba(255,255,255,0.50)",
  onBackgroundDark03: "rgba(255,255,255,0.38)",
  onBackgroundDark04: "rgba(255,255,255,0.12)",
};

const face = (name: Parameters<typeof fontFace>[0]) =>
  fontFace(name, Platform.OS === "web" ? "web" : "android");

/** The colour of texts on grey bubbles and fields, where the palette's own greys are too faint. */
const onGrey = palette.background400;

/** The look of the conversation. */
export const TarvikTheme = {
  colors: {
    background: palette.background50,
    primary: palette.primary300,
    error: palette.error300,
    // In the plain `error` colour, small letters are hard to read on white.
    errorText: palette.error400,
    placeholder: palette.onBackgroundLight03,
    dateSeparator: { text: palette.background50, background: palette.overlay01 },
    input: {
      text: onGrey,
      placeholder: theme.color("neutral-800"),
      background: palette.background100,
      highlight: palette.primary300,
    },
    incoming: {
      text: onGrey,
      editedMark: onGrey,
      time: palette.onBackgroundLight03,
      senderName: palette.onBackgroundLight02,
      background: palette.background100,
      pressedBackground: palette.primary100,
    },
    outgoing: {
      text: palette.onBackgroundDark01,
      editedMark: palette.onBackgroundDark01,
      time: palette.onBackgroundLight03,
      senderName: palette.transparent,
      background: palette.primary300,
      pressedBackground: palette.primary400,
    },
  },
  typography: {
    body3: face("Regular"),
    caption1: face("Bold"),
    caption2: face("Regular"),
    caption4: face("Regular"),
  },
};
