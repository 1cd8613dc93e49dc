export { CancelBookingScreen as default } from "@/features/reservation-management";
