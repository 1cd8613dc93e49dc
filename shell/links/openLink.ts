import { useEffect } from "react";
import { router } from "expo-router";
import type { Href } from "expo-router";

import { deliverDeepLinks } from "@tarvik/deep-links/deepLinks";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useAppPathname } from "@tarvik/navigation/useScreenName";

import { attempt } from "../attempt";
import { onTappedNotification } from "../services/notifications";
import { followNotification } from "./tappedNotification";

/** What a start leads through by itself. */
const firstScreens: string[] = [AppRoute.Root, AppRoute.LanguageRootRedirect, AppRoute.Search];

let shown = "";

/** Nobody is busy there: a short link waits for its address, or the app has only been opened. */
const isReplaceable = () =>
  shown.startsWith("/A49J") || (firstScreens.includes(shown) && !router.canGoBack());

/** Opens what a service has found, or a message leads to, however late that is. */
export function openLink(path: string) {
  if (isReplaceable()) router.replace(path as Href);
  // What somebody is doing stays below, with all that was typed.
  else router.push(path as Href);
}

/** Lets links from outside in, from the moment on in which the app can navigate. */
export function useLinksFromOutside() {
  const path = useAppPathname();
  useEffect(() => {
    shown = path;
  }, [path]);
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
