export { BookingConfirmedScreen as default } from "@/features/reservation/BookingConfirmedScreen";
