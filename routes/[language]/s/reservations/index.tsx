import { ReservationsScreen } from "@/features/reservation-page/reservations/ReservationsScreen";
import { withScreenFade } from "@tarvik/navigation/withStackScreenOptions";

export default withScreenFade(ReservationsScreen);
