import { UpdateReservationEmailScreen } from "@/features/reservation-page/email/UpdateReservationEmailScreen";
import { withStackScreenOptions } from "@tarvik/navigation/withStackScreenOptions";

export default withStackScreenOptions(UpdateReservationEmailScreen, { presentation: "modal" });
