import { Platform } from "react-native";

/** Separates the digits of a code, because screen readers would read it as one large number. */
export const spell = (code: string) => [...code].join(" ");

/** Properties for a text with a code in it. They make screen readers spell the code. */
export const spellOut = (code = "", text = code) => ({
  "aria-label": text.replace(code, spell(code)),
  // In browsers, only some roles can have a label. With that of a picture, screen readers read the
  // label instead of the text.
  role: Platform.OS === "web" ? ("img" as const) : ("none" as const),
});
