import { AccessibilityInfo, type Text, TextInput } from "react-native";

/** New steps fade in, and TalkBack passes over what can't be seen yet. */
const ENTRANCE_MS = 350;

let timer: ReturnType<typeof setTimeout>;

/** Lets people who hear the app go on at a new heading, unless they are to write something. */
export function focusHeading(heading: Text, isThere = () => true) {
  // A page and its first step may have the same one.
  clearTimeout(timer);
  timer = setTimeout(() => {
    // React Native reports an error for a view that has gone.
    if (!isThere() || TextInput.State.currentlyFocusedInput()) return;
    AccessibilityInfo.sendAccessibilityEvent(heading, "focus");
  }, ENTRANCE_MS);
  const own = timer;
  return () => clearTimeout(own);
}
