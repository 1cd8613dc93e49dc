import { isDevelopmentHost } from "@tarvik/config/isDevelopmentHost";
import { Datadog } from "@tarvik/datadog/datadog";

import { APPSFLYER_BRANDED_DOMAINS } from "./domains";
import type { AttributionSdk, FoundLink } from "./types";

type LinkListener = (link: FoundLink) => void;

let listener: LinkListener | undefined;
let isReady = false;
let held: FoundLink | undefined;

const loadSdk = async (): Promise<AttributionSdk | undefined> =>
  isDevelopmentHost ? undefined : (await import("./sdk")).attribution;

interface DomainOptions {
  additionalDomains?: string[];
  onSuccess?: () => void;
  onError?: (error: unknown) => void;
}

/** Tells the attribution service which hosts are ours, so that it resolves their short links. */
export async function setupDeepLinkDomains({
  additionalDomains = [],
  onSuccess,
  onError,
}: DomainOptions = {}) {
  try {
    const sdk = await loadSdk();
    await sdk?.registerDomains([...APPSFLYER_BRANDED_DOMAINS, ...additionalDomains]);
    onSuccess?.();
  } catch (error) {
    void Datadog.addError(error);
    onError?.(error);
  }
}

/**
 * Calls back for every link that the service resolves. A link that arrives before
 * `deliverDeepLinks` was called waits for it, since no screen could open yet.
 */
export function initializeDeepLinkListener(callback: LinkListener) {
  const isFirst = !listener;
  listener = callback;
  if (isFirst) {
    loadSdk().then(
      (sdk) => sdk?.onFoundLink(receive),
      (error) => Datadog.addError(error),
    );
  }
}

/** Call this once, as soon as the app can navigate. */
export function deliverDeepLinks() {
  isReady = true;
  const link = held;
  held = undefined;
  if (link) listener?.(link);
}

/** For the developer screen: simulates a link that the attribution service has found. */
export function fireFoundLink(link: FoundLink) {
  receive(link);
}

export async function forwardAndroidDeviceTokenForUninstalls() {
  // This fails where push messages are not available. Then the service can't notice that the app
  // was removed, which does no harm.
  await loadSdk()
    .then((sdk) => sdk?.forwardPushToken())
    .catch(() => undefined);
}

function receive(link: FoundLink) {
  if (isReady) listener?.(link);
  else held = link;
}
