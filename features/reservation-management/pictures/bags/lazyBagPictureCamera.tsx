import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

/** The camera's code is loaded only by people who photograph their bags. */
export const BagPictureCameraScreen = lazyPart(
  async () => (await import("./BagPictureCameraScreen")).BagPictureCameraScreen,
  <ScreenLoader />,
);
