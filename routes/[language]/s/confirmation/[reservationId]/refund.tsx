export { BookingRefundScreen as default } from "@/features/reservation-management/cancel/BookingRefundScreen";
