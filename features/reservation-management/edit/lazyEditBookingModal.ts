import { lazyPart } from "@tarvik/rn-app/lazyPart";

/** The sheet's code is loaded while people read the screen behind it. */
export const EditBookingModal = lazyPart(
  async () => (await import("./EditBookingModal")).EditBookingModal,
  null,
  null,
);
