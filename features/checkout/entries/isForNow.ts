import { whereAreBags } from "@/features/booking";
import { DateTime } from "@tarvik/utils/dateTime";

type Booking = Parameters<typeof whereAreBags>[0] & {
  status?: string | null;
  /** Both dates are in the store's time zone. */
  checkInDate?: string | null;
  checkOutDate?: string | null;
};

/** Whether a booking may be why its customer is at the store today. */
export function isForNow(booking: Booking, now: DateTime) {
  const { status, checkInDate, checkOutDate, checkedOutAt } = booking;
  // If the bags were collected at noon, the customer may be back with others: let them book again.
  if (status !== "CONFIRMED" || checkedOutAt) return false;
  const dayOf = (text: string | null | undefined) =>
    DateTime.fromISO(text ?? "", { zone: now.zone }).startOf("day");
  const today = now.startOf("day");
  const isToday = dayOf(checkInDate) <= today && today <= dayOf(checkOutDate);
  return isToday || whereAreBags(booking) === "inside";
}
