import { AccessibilityInfo, type Text, TextInput } from "react-native";

/**
 * How long to wait, in milliseconds. TalkBack ignores a heading that is still fading in. If its
 * window has just opened, TalkBack ignores it for another 300 ms.
 */
const ENTRANCE_MS = 600;

let timer: ReturnType<typeof setTimeout>;

/** Moves the focus of screen readers to a new heading, unless a text field has the focus. */
export function focusHeading(heading: Text, isThere = () => true) {
  // Only the last call counts, because a page and its first step may have the same heading.
  clearTimeout(timer);
  timer = setTimeout(() => {
    // React Native reports an error if the heading is no longer there.
    if (!isThere()) return;
    // React Native still names a field as focused after it has disappeared with its page. Such a
    // field doesn't count.
    if (TextInput.State.currentlyFocusedInput()?.isConnected) return;
    AccessibilityInfo.sendAccessibilityEvent(heading, "focus");
  }, ENTRANCE_MS);
  const own = timer;
  return () => clearTimeout(own);
}
