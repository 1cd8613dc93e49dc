import { Platform } from "react-native";

import { registerFontFaces } from "./fontFaces";
import { setTextStyle } from "./textStyle";
import { theme } from "./theme";
import { fontFace } from "./tw";

/** Registers the brand's fonts, and makes the regular one the default for all texts. */
export async function loadFonts({ enableTextStyleOverrides = true } = {}) {
  await registerFontFaces();
  if (enableTextStyleOverrides) {
    setTextStyle({ ...fontFace("Regular", Platform.OS), color: theme.color("black") });
  }
}
