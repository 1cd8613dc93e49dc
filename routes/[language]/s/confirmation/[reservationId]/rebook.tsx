import { CancelBookingScreen } from "@/features/reservation-management";

export default function RebookRoute() {
  return <CancelBookingScreen isRebookRoute />;
}
