import { useEffect } from "react";

import { Config } from "@tarvik/config/config";
import { checkClock } from "@tarvik/kiosk/backEndTime";

import { useBasket } from "../basket/useBasket";
import { StoreErrorMessage } from "./storeErrorMessage";

/** Browsers mostly keep back when another site has answered, but never that of the app's own. */
async function askSiteForTime() {
  // The page has asked for the same without a question mark: that answer may be hours old.
  const reply = await fetch(`${Config.apps.marketing}/api/geoip?${Date.now()}`);
  checkClock(reply.headers.get("date"));
}

/**
 * Times that nobody chose are refused only where the device's clock is wrong. They follow the right
 * one as soon as it is known.
 */
export function useRefusedProposal(reason: StoreErrorMessage | undefined) {
  const isRefused = useBasket(
    ({ basket }) => !basket.hasChangedDates && reason === StoreErrorMessage.InvalidDates,
  );
  useEffect(() => {
    // Without an answer the page still says that another time must be chosen.
    if (isRefused) askSiteForTime().catch(() => {});
  }, [isRefused]);
}
