import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

// Customers' phones never need these, and importing the card reader's SDK starts it.

export const KioskLayout = lazyPart(
  async () => (await import("./KioskLayout")).KioskLayout,
  <ScreenLoader />,
);
export const KioskRoot = lazyPart(
  async () => (await import("./KioskRoot")).KioskRoot,
  <ScreenLoader />,
);
