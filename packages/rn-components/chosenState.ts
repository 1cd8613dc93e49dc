/**
 * Tells screen readers whether a button stands for what is chosen; nothing where it chooses nothing.
 * Phones know selected buttons, browsers only pressed ones.
 */
export const chosenState = (isChosen?: boolean) => ({
  accessibilityState: { selected: isChosen },
  "aria-pressed": isChosen,
});
