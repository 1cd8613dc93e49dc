import { Datadog } from "@tarvik/datadog/datadog";
import {
  forwardAndroidDeviceTokenForUninstalls,
  initializeDeepLinkListener,
  setupDeepLinkDomains,
} from "@tarvik/deep-links/deepLinks";
import type { FoundLink } from "@tarvik/deep-links/types";

import { adoptAnonymousId } from "./adoptAnonymousId";
import { toInAppPath, withoutQuery } from "./inAppPath";
import { openPage } from "./openPage";

export function followLink({ deep_link_value: address, cuid }: FoundLink) {
  const path = toInAppPath(address);
  if (path) openPage(path);
  else if (address) Datadog.addError("[links] Refused a link", { path: withoutQuery(address) });
  void adoptAnonymousId(cuid);
}

/** Opens the links that the attribution service resolves, at launch or later. */
export function handleLinks() {
  void setupDeepLinkDomains();
  initializeDeepLinkListener(followLink);
  void forwardAndroidDeviceTokenForUninstalls();
}
