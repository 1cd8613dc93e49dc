import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { FullScreenLoading } from "@tarvik/rn-app/ScreenLoader";

import { preloadGuides } from "./lazyGuideScreens";

export const ReservationDetailsScreen = lazyPart(
  async () => (await import("./ReservationDetailsScreen")).ReservationDetailsScreen,
  <FullScreenLoading />,
);

/**
 * Loads the code of the booking's page early. Many people book on a café's network, and have none
 * when they look for the store.
 */
export function preloadBooking() {
  ReservationDetailsScreen.preload();
  preloadGuides();
}
