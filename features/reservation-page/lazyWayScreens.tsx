import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { FullScreenLoading } from "@tarvik/rn-app/ScreenLoader";

export const GettingThereScreen = lazyPart(
  async () => (await import("./gettingThere/GettingThereScreen")).GettingThereScreen,
  <FullScreenLoading />,
);

export const CheckInHowItWorksScreen = lazyPart(
  async () => (await import("./whatToDo/CheckInHowItWorksScreen")).CheckInHowItWorksScreen,
  <FullScreenLoading />,
);

/** What is read on the way to the store, often without a network. */
export function preloadWay() {
  GettingThereScreen.preload();
  CheckInHowItWorksScreen.preload();
}
