import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { FullScreenLoading } from "@tarvik/rn-app/ScreenLoader";

export const ReservationsScreen = lazyPart(
  async () => (await import("./reservations/ReservationsScreen")).ReservationsScreen,
  <FullScreenLoading />,
);
