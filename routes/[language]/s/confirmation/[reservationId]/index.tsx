export { ReservationDetailsScreen as default } from "@/features/reservation-page/lazyDetailsScreen";
