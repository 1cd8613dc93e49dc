import { CheckoutScreen } from "@/features/checkout/CheckoutScreen";
import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";
import { withNextScreen } from "@tarvik/navigation/withNextScreen";

// Who has paid must not depend on one more request.
const loadConfirmation = () => import("../../bookingConfirmed/[reservationId]");

export default storeWithCheckoutScreen(withNextScreen(CheckoutScreen, loadConfirmation));
