import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

/** Only who photographs bags needs the camera's code. */
export const BagPictureCameraScreen = lazyPart(
  async () => (await import("./BagPictureCameraScreen")).BagPictureCameraScreen,
  <ScreenLoader />,
);
