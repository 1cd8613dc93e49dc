import { useEffect } from "react";
import { AppState } from "react-native";
import { router, useUnstableGlobalHref } from "expo-router";

import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { useBackHandler } from "@tarvik/rn-app/useBackHandler";
import { Persistency } from "@tarvik/storage/persistency";

const KEY = "last_page";
/** Whoever comes back later has other plans. */
const KEEP_MS = 30 * 60_000;

/** Told by events only: while the app opens, the system calls it left. */
let isLeft = false;
/** The pages that lay below are gone. */
let isAlone = false;

const isSearch = (path: string) => /^\/\w+\/s(\?|$)/.test(path);

function keepPage(path: string) {
  // A store's tablet belongs to the next guest.
  if (useKioskStore.getState().enabled) return;
  Persistency.setItem(KEY, JSON.stringify({ path, leftAt: Date.now() })).catch(() => {});
}

/**
 * Remembers the page, whose address tells the stay as well. Old phones end the app as soon as
 * another one shows, be it the mail with the code that the app waits for.
 */
export function LastPage() {
  const path = useUnstableGlobalHref();
  useEffect(() => {
    // A payment may end behind the bank's page.
    if (isLeft) keepPage(path);
    const subscription = AppState.addEventListener("change", (state) => {
      const wasLeft = isLeft;
      isLeft = state === "background";
      if (isLeft) keepPage(path);
      // Back in the app, its owner may sign out: the next person must not get to this page.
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

/** The page that was open when the app was left, once: it may be what has ended the app. */
export async function takeLastPage(): Promise<string | undefined> {
  const text = await Persistency.getItem(KEY);
  if (!text) return undefined;
  await Persistency.removeItem(KEY);
  const { path, leftAt } = JSON.parse(text) as { path: string; leftAt: number };
  if (Date.now() - leftAt > KEEP_MS) return undefined;
  isAlone = true;
  return path;
}
