import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { FullScreenLoading } from "@tarvik/rn-app/ScreenLoader";

import { preloadWay } from "./lazyWayScreens";

export const ReservationDetailsScreen = lazyPart(
  async () => (await import("./ReservationDetailsScreen")).ReservationDetailsScreen,
  <FullScreenLoading />,
);

/** Many book on a café's network, and look for the store and their code without any. */
export function preloadBooking() {
  ReservationDetailsScreen.preload();
  preloadWay();
}
