import { ReservationPage } from "./ReservationPage";

/** A booking opened from the list, a mail or a notification. */
export function ReservationDetailsScreen() {
  return <ReservationPage />;
}
