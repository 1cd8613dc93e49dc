export { SimplifiedReservationDetailsScreen as default } from "@/features/reservation-page/simplified/SimplifiedReservationDetailsScreen";
