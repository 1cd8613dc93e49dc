import { Linking } from "react-native";

import { Datadog } from "@tarvik/datadog/datadog";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import { readLastNotification } from "../services/notifications";
import { toInAppPath, withoutQuery } from "./inAppPath";
import { takeLastPage } from "./lastPage";
import { followNotification } from "./tappedNotification";

function report(scope: string, error: unknown) {
  Datadog.addError(`[${scope}] Failed to get initial URL`, { error, errorAsString: String(error) });
}

/**
 * PayPal's page leads back to the app by these addresses. The payment that waits for them reads
 * them itself.
 */
export const isFromPaypal = (address: string) =>
  /:\/\/onetouch\/v1\/|\/s\/paypal\/(success|cancel)\b/.test(address);

/** The native code opens this path when people come back after the system has ended the app. */
const LAST_PAGE = "/last-page";

/** These addresses have no page of their own: people go on where they have left the app. */
const isWayBack = (address: string) => isFromPaypal(address) || toInAppPath(address) === LAST_PAGE;

/**
 * The address to open at launch. An app link comes first, then a tapped notification, then the page
 * on which the system has ended the app.
 */
export async function getInitialURL() {
  if (await Persistency.getItem(PersistencyKeys.SKIP_LAUNCH_URL)) {
    await Persistency.removeItem(PersistencyKeys.SKIP_LAUNCH_URL);
    return "/";
  }
  let isComingBack = false;
  try {
    const address = await Linking.getInitialURL();
    isComingBack = address !== null && isWayBack(address);
    const link = isComingBack ? undefined : toInAppPath(address);
    if (link) return link;
    if (address && !isComingBack)
      Datadog.addError("[links] Refused a link", { path: withoutQuery(address) });
  } catch (error) {
    report("universal-links", error);
  }
  try {
    const notification = await readLastNotification();
    const page = notification && (await followNotification(notification, { foreground: false }));
    if (page) return page;
  } catch (error) {
    report("push-notifications", error);
  }
  return isComingBack ? takeLastPage() : undefined;
}

export async function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  const isComingBack = isWayBack(path);
  // If the app still runs, leave the checkout open. If it was ended, nobody waits for PayPal's
  // answer any more, so open a page.
  if (isComingBack && !initial) return null;
  const fallback = isComingBack ? "/" : path;
  try {
    return (initial && (await getInitialURL())) || fallback;
  } catch (error) {
    Datadog.addError("[redirectSystemPath] Failed to redirect system path", {
      path: withoutQuery(path),
      initial,
      error,
    });
    return fallback;
  }
}
