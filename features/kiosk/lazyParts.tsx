import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

// Travellers' phones never need them, and the card reader's SDK starts with its first import.

export const KioskLayout = lazyPart(
  async () => (await import("./KioskLayout")).KioskLayout,
  <ScreenLoader />,
);
export const KioskRoot = lazyPart(
  async () => (await import("./KioskRoot")).KioskRoot,
  <ScreenLoader />,
);
