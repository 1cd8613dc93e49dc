import { useEffect } from "react";

import { ReservationDetailsScreen } from "@/features/reservation-page/lazyDetailsScreen";
import { ReservationsScreen } from "@/features/reservation-page/lazyListScreen";
import { whenIdle } from "@tarvik/utils/whenIdle";

export default function Confirmation() {
  // The page's own arrow leads to the list, also at a counter without a network.
  useEffect(() => whenIdle(ReservationsScreen.preload), []);
  return <ReservationDetailsScreen />;
}
