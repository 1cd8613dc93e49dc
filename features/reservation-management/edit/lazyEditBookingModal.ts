import { lazyPart } from "@tarvik/rn-app/lazyPart";

/** Its code comes while the screen around it is being read. */
export const EditBookingModal = lazyPart(
  async () => (await import("./EditBookingModal")).EditBookingModal,
  null,
  null,
);
