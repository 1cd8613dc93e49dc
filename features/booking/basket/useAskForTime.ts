import { useEffect } from "react";

import { Config } from "@tarvik/config/config";
import { checkClock, isTimeKnown, useClockLag } from "@tarvik/clock/backEndTime";

import { changeBasketDates, getBasket } from "./useBasket";

/** Asks the app's own site for the time. Browsers mostly hide the `Date` header of other sites. */
export async function askSiteForTime() {
  // The time in the address keeps the browser from answering with an old reply from its cache.
  const reply = await fetch(`${Config.apps.marketing}/api/geoip?${Date.now()}`);
  const { lag } = useClockLag.getState();
  checkClock(reply.headers.get("date"));
  if (lag === useClockLag.getState().lag || getBasket().hasChangedDates) return;
  // Let the proposal follow the right time. Dates that were made for a store's hours wouldn't move
  // back from a clock that is ahead.
  changeBasketDates({ type: "left" });
}

/**
 * Asks for the right time if the back end has answered without telling it. If a phone's clock is a
 * day ahead, "today" would be booked for tomorrow, and nothing would refuse that.
 */
export function useAskForTime(hasAnswer: boolean) {
  useEffect(() => {
    if (hasAnswer && !isTimeKnown()) askSiteForTime().catch(() => {});
  }, [hasAnswer]);
}
