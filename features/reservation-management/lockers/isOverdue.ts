import { getCheckedOutAt, type Reservation } from "@/features/booking";

/**
 * The back end refuses to open a door for a mere visit once the pick-up time has passed, but also if
 * the door is stuck. The device's clock tells the two apart. It doesn't decide alone, as it may be
 * hours ahead.
 */
export const isOverdue = (reservation: Reservation) =>
  getCheckedOutAt(reservation).toMillis() < Date.now();
