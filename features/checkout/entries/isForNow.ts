import { whereAreBags } from "@/features/booking";
import { DateTime } from "@tarvik/utils/dateTime";

type Booking = Parameters<typeof whereAreBags>[0] & {
  status?: string | null;
  /** Both in the store's time. */
  checkInDate?: string | null;
  checkOutDate?: string | null;
};

/** Whether a booking is what brings its owner to the store's door today. */
export function isForNow(booking: Booking, now: DateTime) {
  const { status, checkInDate, checkOutDate, checkedOutAt } = booking;
  // Bags that were collected at noon don't keep anybody from bringing others at two.
  if (status !== "CONFIRMED" || checkedOutAt) return false;
  const dayOf = (text: string | null | undefined) =>
    DateTime.fromISO(text ?? "", { zone: now.zone }).startOf("day");
  const today = now.startOf("day");
  const isToday = dayOf(checkInDate) <= today && today <= dayOf(checkOutDate);
  return isToday || whereAreBags(booking) === "inside";
}
