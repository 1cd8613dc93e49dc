import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { FullScreenLoading } from "@tarvik/rn-app/ScreenLoader";

export const GetHelpScreen = lazyPart(
  async () => (await import("./help/GetHelpScreen")).GetHelpScreen,
  <FullScreenLoading />,
);

export const CancelBookingScreen = lazyPart(
  async () => (await import("./cancel/CancelBookingScreen")).CancelBookingScreen,
  <FullScreenLoading />,
);

export const SoughtBooking = lazyPart(
  async () => (await import("./rebook/SoughtBooking")).SoughtBooking,
  <FullScreenLoading />,
);
