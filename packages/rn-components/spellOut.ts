import { Platform } from "react-native";

/** A code as people say it: one digit after the other, not as a number in the millions. */
export const spell = (code: string) => [...code].join(" ");

/** Spread over a text that shows a code, it has screen readers spell it. */
export const spellOut = (code = "", text = code) => ({
  "aria-label": text.replace(code, spell(code)),
  // Browsers let only some roles have a name; a picture's name is read in place of its text.
  role: Platform.OS === "web" ? ("img" as const) : ("none" as const),
});
