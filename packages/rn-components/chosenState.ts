/**
 * Tells screen readers whether a button's option is selected. Pass nothing for a button that
 * selects nothing. Phones call this state "selected", browsers "pressed".
 */
export const chosenState = (isChosen?: boolean) => ({
  accessibilityState: { selected: isChosen },
  "aria-pressed": isChosen,
});
