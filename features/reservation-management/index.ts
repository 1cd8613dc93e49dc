import { lazyPart } from "@tarvik/rn-app/lazyPart";

export { EditBookingModal } from "./edit/lazyEditBookingModal";

export const FollowUpChanges = lazyPart(
  async () => (await import("./rebook/FollowUpChanges")).FollowUpChanges,
  null,
  null,
);

const loadHelp = async () => (await import("./help/GetHelpScreen")).GetHelpScreen;

export const GetHelpScreen = lazyPart(loadHelp);

/** While the booking's page is being read: who needs help shouldn't wait for it. */
export function preloadHelp() {
  // Lost, it is asked for again when the screen opens.
  loadHelp().catch(() => {});
}

const loadCancellation = async () =>
  (await import("./cancel/CancelBookingScreen")).CancelBookingScreen;

export const CancelBookingScreen = lazyPart(loadCancellation);

/** While the booking's page is being read, so that the first press doesn't wait for it. */
export function preloadCancellation() {
  // Lost, it is asked for again when the screen opens.
  loadCancellation().catch(() => {});
}

export const LockerDoors = lazyPart(
  async () => (await import("./lockers/LockerDoors")).LockerDoors,
  null,
);
