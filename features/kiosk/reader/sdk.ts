import { Config } from "@tarvik/config/config";

import { createPlayedSdk } from "./standIn/playedSdk";

/** Browsers can't reach a reader: on the local back end one is played, elsewhere there is none. */
export const terminalSdk = createPlayedSdk(Config.cardService.url);
