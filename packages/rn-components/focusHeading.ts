import { AccessibilityInfo, type Text, TextInput } from "react-native";

/**
 * New steps fade in, and TalkBack passes over what can't be seen yet. In a window that has just
 * opened, it ignores what wants the focus within another 300 ms.
 */
const ENTRANCE_MS = 600;

let timer: ReturnType<typeof setTimeout>;

/** Lets people who hear the app go on at a new heading, unless they are to write something. */
export function focusHeading(heading: Text, isThere = () => true) {
  // A page and its first step may have the same one.
  clearTimeout(timer);
  timer = setTimeout(() => {
    // React Native reports an error for a view that has gone.
    if (!isThere()) return;
    // It also keeps naming a field that had the focus when its page went.
    if (TextInput.State.currentlyFocusedInput()?.isConnected) return;
    AccessibilityInfo.sendAccessibilityEvent(heading, "focus");
  }, ENTRANCE_MS);
  const own = timer;
  return () => clearTimeout(own);
}
