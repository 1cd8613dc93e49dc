import { useEffect } from "react";
import { AppState } from "react-native";
import { router, useUnstableGlobalHref } from "expo-router";

import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { useBackHandler } from "@tarvik/rn-app/useBackHandler";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

const KEY = PersistencyKeys.LAST_PAGE;
/** People who come back later than this start at the search. */
const KEEP_MS = 30 * 60_000;

/** Set by events only, because the system reports "background" while the app is still opening. */
let isLeft = false;
/** The app has reopened the last page, but not the pages below it. So Back has nowhere to go. */
let isAlone = false;

const isSearch = (path: string) => /^\/\w+\/s(\?|$)/.test(path);

function keepPage(path: string) {
  // At a kiosk, the next guest must not see this one's page.
  if (useKioskStore.getState().enabled) return;
  Persistency.setItem(KEY, JSON.stringify({ path, leftAt: Date.now() })).catch(() => {});
}

/**
 * Remembers the open page by its address, which holds the stay, too. Old phones end the app as soon
 * as another one opens, such as the mail app with the code for signing in.
 */
export function LastPage() {
  const path = useUnstableGlobalHref();
  useEffect(() => {
    // The page can change while the app is in the background, as when a payment ends behind the
    // bank's page.
    if (isLeft) keepPage(path);
    const subscription = AppState.addEventListener("change", (state) => {
      const wasLeft = isLeft;
      isLeft = state === "background";
      if (isLeft) keepPage(path);
      // Forget the page once people are back. If they then sign out, the next person must not get
      // to it.
      else if (wasLeft) Persistency.removeItem(KEY).catch(() => {});
    });
    return () => subscription.remove();
  }, [path]);
  useBackHandler(() => {
    if (!isAlone || isSearch(path) || router.canGoBack()) return false;
    isAlone = false;
    router.replace("/");
    return true;
  });
  return null;
}

/**
 * Returns the page that was open when the app was left, and forgets it: if that page has crashed
 * the app, it must not open again.
 */
export async function takeLastPage(): Promise<string | undefined> {
  const text = await Persistency.getItem(KEY);
  if (!text) return undefined;
  await Persistency.removeItem(KEY);
  const { path, leftAt } = JSON.parse(text) as { path: string; leftAt: number };
  if (Date.now() - leftAt > KEEP_MS) return undefined;
  isAlone = true;
  return path;
}
