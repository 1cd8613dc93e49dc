import { Config } from "@tarvik/config/config";

import { createPlayedSdk } from "./standIn/playedSdk";

/**
 * Browsers can't connect to a card reader. With the local back end one is simulated, otherwise
 * there is none.
 */
export const terminalSdk = createPlayedSdk(Config.cardService.url);
