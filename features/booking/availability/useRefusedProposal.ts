import { useEffect } from "react";

import { askSiteForTime } from "../basket/useAskForTime";
import { useBasket } from "../basket/useBasket";
import { StoreErrorMessage } from "./storeErrorMessage";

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
