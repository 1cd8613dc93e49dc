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

/** Tells the service which hosts are ours, so that it resolves their short links. */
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

/** To be called once, as soon as the app can navigate. */
export function deliverDeepLinks() {
  isReady = true;
  const link = held;
  held = undefined;
  if (link) listener?.(link);
}

/** Plays a link that the attribution service has found, for the development page. */
export function fireFoundLink(link: FoundLink) {
  receive(link);
}

export async function forwardAndroidDeviceTokenForUninstalls() {
  // Without push messages there is no token, and nothing to measure.
  await loadSdk()
    .then((sdk) => sdk?.forwardPushToken())
    .catch(() => undefined);
}

function receive(link: FoundLink) {
  if (isReady) listener?.(link);
  else held = link;
}
