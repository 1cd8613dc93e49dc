import { useEffect } from "react";

import { Config } from "@tarvik/config/config";
import { checkClock } from "@tarvik/kiosk/backEndTime";

import { useBasket } from "../basket/useBasket";
import { StoreErrorMessage } from "./storeErrorMessage";

/** Asks the app's own site for the time. Browsers mostly hide the `Date` header of other sites. */
async function askSiteForTime() {
  // The time in the address keeps the browser from answering with an old reply from its cache.
  const reply = await fetch(`${Config.apps.marketing}/api/geoip?${Date.now()}`);
  checkClock(reply.headers.get("date"));
}

/**
 * If the back end refuses times that the app itself has proposed, the device's clock is wrong. This
 * asks for the right time, and the proposal follows it.
 */
export function useRefusedProposal(reason: StoreErrorMessage | undefined) {
  const isRefused = useBasket(
    ({ basket }) => !basket.hasChangedDates && reason === StoreErrorMessage.InvalidDates,
  );
  useEffect(() => {
    // If this fails, the page still says that another time must be chosen.
    if (isRefused) askSiteForTime().catch(() => {});
  }, [isRefused]);
}
