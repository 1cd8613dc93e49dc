import { router } from "expo-router";
import type { Href } from "expo-router";

import { useAnonymousId } from "@tarvik/analytics/anonymousId";
import { Datadog } from "@tarvik/datadog/datadog";
import {
  type FoundLink,
  forwardAndroidDeviceTokenForUninstalls,
  initializeDeepLinkListener,
  setupDeepLinkDomains,
} from "@tarvik/deep-links/deepLinks";
import { storesRestored } from "@tarvik/storage/createZustandStore";

import { toInAppPath, withoutQuery } from "./inAppPath";

let isNavigatorReady = false;
let pending: FoundLink | undefined;

function follow(link: FoundLink) {
  if (!link.deep_link_value) return;
  const path = toInAppPath(link.deep_link_value);
  if (path) router.replace(path as Href);
  else Datadog.addError("[links] Refused a link", { path: withoutQuery(link.deep_link_value) });
}

/** A link found while the app starts waits for the navigator; the newest one wins. */
export function navigatorIsReady() {
  isNavigatorReady = true;
  if (pending) follow(pending);
  pending = undefined;
}

export function handleLinks() {
  setupDeepLinkDomains();
  initializeDeepLinkListener((link) => {
    if (isNavigatorReady) follow(link);
    else pending = link;
    const { cuid } = link;
    // Earlier, the restored id would overwrite it.
    if (cuid) void storesRestored().then(() => useAnonymousId.getState().setAnonymousId(cuid));
  });
  forwardAndroidDeviceTokenForUninstalls();
}
