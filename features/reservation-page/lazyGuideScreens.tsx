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

/** Loads the screens that people read on the way to the store, often without a network. */
export function preloadGuides() {
  GettingThereScreen.preload();
  CheckInHowItWorksScreen.preload();
}
