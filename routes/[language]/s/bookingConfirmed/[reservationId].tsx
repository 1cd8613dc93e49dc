export { BookingConfirmedScreen as default } from "@/features/reservation-page/confirmed/BookingConfirmedScreen";
