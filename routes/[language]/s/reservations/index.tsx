import { ReservationsScreen } from "@/features/reservation-page/lazyListScreen";
import { withScreenFade } from "@tarvik/navigation/withStackScreenOptions";

export default withScreenFade(ReservationsScreen);
