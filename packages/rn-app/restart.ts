import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import { Updates } from "./updates";

/**
 * Restarts the app on its first screen. The platform will report the link again that had opened the
 * app, so the next start must ignore it.
 */
export async function restartAtHome() {
  await Persistency.setItem(PersistencyKeys.SKIP_LAUNCH_URL, "true").catch(() => {});
  await Updates.reloadApp();
}

/**
 * Only browsers can lose parts of the app's code, which needs a restart. Here, it is enough if the
 * caller renders the screens again.
 */
export const prepareRestart = (_error: unknown) => () => false;
