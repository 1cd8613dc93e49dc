/** "CHECKED_IN" becomes "Checked in"; a second underscore stays. */
export function toSentenceCase(text: string) {
  return (text.charAt(0).toUpperCase() + text.slice(1).toLowerCase()).replace("_", " ");
}
