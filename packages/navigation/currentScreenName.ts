import type { AppRouteName } from "./appRoute";

/**
 * The current screen, which events have as their `page`. If a path isn't in `AppRoute`, this keeps
 * the screen before it.
 */
export let currentScreenName: AppRouteName | undefined;

export function setCurrentScreenName(name: AppRouteName) {
  currentScreenName = name;
}
