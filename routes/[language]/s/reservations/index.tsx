import { ReservationsScreen } from "@/features/accounts/reservations/ReservationsScreen";
import { withScreenFade } from "@tarvik/navigation/withStackScreenOptions";

export default withScreenFade(ReservationsScreen);
