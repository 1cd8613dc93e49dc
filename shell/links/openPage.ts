import { useEffect } from "react";
import { router, usePathname } from "expo-router";
import type { Href } from "expo-router";

import { deliverDeepLinks } from "@tarvik/deep-links/deepLinks";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useAppPathname } from "@tarvik/navigation/useScreenName";

import { attempt } from "../attempt";
import { onTappedNotification } from "../services/notifications";
import { withoutQuery } from "./inAppPath";
import { followNotification } from "./tappedNotification";

/** The screens that the app opens by itself at the start. */
const firstScreens: string[] = [AppRoute.Root, AppRoute.LanguageRootRedirect, AppRoute.Search];

let shown = "";
/** The same page's path, with its placeholders filled in. */
let address = "";
let last = { path: "", openedAt: 0 };

/**
 * The open page may be replaced if nobody is doing anything there: it waits for a short link to be
 * resolved, or the app has only just been opened.
 */
const isReplaceable = () =>
  shown.startsWith("/A49J") || (firstScreens.includes(shown) && !router.canGoBack());

const REPEATED_MS = 60_000;

/**
 * Tells whether a link's page is open already. Some links arrive twice, and a second copy of the
 * page would need a second Back. If the link has a query, only a repeated link counts, because
 * people may have changed its coupon or place on the page since.
 */
function isOpen(path: string) {
  const isRepeated = path === last.path && Date.now() - last.openedAt < REPEATED_MS;
  return address.endsWith(withoutQuery(path)) && (isRepeated || !path.includes("?"));
}

/**
 * Opens a link that a service has resolved, or that a notification leads to, however late it comes.
 */
export function openPage(path: string) {
  if (isOpen(path)) return;
  last = { path, openedAt: Date.now() };
  if (isReplaceable()) router.replace(path as Href);
  // Open the page on top, so that people can go back to what they were doing.
  else router.push(path as Href);
}

/** Opens links from outside, from the moment when the app can navigate. */
export function useLinksFromOutside() {
  const path = useAppPathname();
  const pathname = usePathname();
  useEffect(() => {
    shown = path;
    address = pathname;
  }, [path, pathname]);
  useEffect(deliverDeepLinks, []);
  useEffect(
    () =>
      onTappedNotification((notification) =>
        attempt(async () => {
          const page = await followNotification(notification, { foreground: true });
          if (page) openPage(page);
        }),
      ),
    [],
  );
}
