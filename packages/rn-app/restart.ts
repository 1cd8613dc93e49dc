import { Persistency } from "@tarvik/storage/persistency";

import { SKIP_LAUNCH_URL_KEY } from "./launchUrl";
import { Updates } from "./updates";

/** The platform still reports the link that the app was opened with: the next start ignores it. */
export async function restartAtHome() {
  await Persistency.setItem(SKIP_LAUNCH_URL_KEY, "true").catch(() => {});
  await Updates.reloadApp();
}

/** Drawing the screens anew is all that helps here. */
export const prepareRestart = (_error: unknown) => () => false;
