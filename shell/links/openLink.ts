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

/** What a start leads through by itself. */
const firstScreens: string[] = [AppRoute.Root, AppRoute.LanguageRootRedirect, AppRoute.Search];

let shown = "";
/** The same page's address. */
let address = "";
let last = { path: "", openedAt: 0 };

/** Nobody is busy there: a short link waits for its address, or the app has only been opened. */
const isReplaceable = () =>
  shown.startsWith("/A49J") || (firstScreens.includes(shown) && !router.canGoBack());

const REPEATED_MS = 60_000;

/**
 * Some links arrive twice, and each page more is a Back more. An address can't tell whether its
 * page has got a link's coupon or place, which people may have changed since.
 */
function isOpen(path: string) {
  const isRepeated = path === last.path && Date.now() - last.openedAt < REPEATED_MS;
  return address.endsWith(withoutQuery(path)) && (isRepeated || !path.includes("?"));
}

/** Opens what a service has found, or a message leads to, however late that is. */
export function openLink(path: string) {
  if (isOpen(path)) return;
  last = { path, openedAt: Date.now() };
  if (isReplaceable()) router.replace(path as Href);
  // What somebody is doing stays below, with all that was typed.
  else router.push(path as Href);
}

/** Lets links from outside in, from the moment on in which the app can navigate. */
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
          if (page) openLink(page);
        }),
      ),
    [],
  );
}
