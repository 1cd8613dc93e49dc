import type { AppRouteName } from "./appRoute";

/** The last screen that was recognised; events read it as their `page` when they are sent. */
export let currentScreenName: AppRouteName | undefined;

export function setCurrentScreenName(name: AppRouteName) {
  currentScreenName = name;
}
