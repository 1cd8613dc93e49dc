import { router } from "expo-router";
import type { Href } from "expo-router";

import { useAnonymousId } from "@tarvik/analytics/anonymousId";
import { Datadog } from "@tarvik/datadog/datadog";
import {
  forwardAndroidDeviceTokenForUninstalls,
  initializeDeepLinkListener,
  setupDeepLinkDomains,
} from "@tarvik/deep-links/deepLinks";
import type { FoundLink } from "@tarvik/deep-links/types";
import { storesRestored } from "@tarvik/storage/createZustandStore";

import { toInAppPath, withoutQuery } from "./inAppPath";

function follow({ deep_link_value: address, cuid }: FoundLink) {
  const path = toInAppPath(address);
  if (path) router.replace(path as Href);
  else if (address) Datadog.addError("[links] Refused a link", { path: withoutQuery(address) });
  // Earlier, the restored id would overwrite it.
  if (cuid) void storesRestored().then(() => useAnonymousId.getState().setAnonymousId(cuid));
}

/** Links that the attribution service resolves, at launch or later, open their screen. */
export function handleLinks() {
  void setupDeepLinkDomains();
  initializeDeepLinkListener(follow);
  void forwardAndroidDeviceTokenForUninstalls();
}
