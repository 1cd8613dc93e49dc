export { ReservationDetailsScreen as default } from "@/features/reservation/ReservationDetailsScreen";
