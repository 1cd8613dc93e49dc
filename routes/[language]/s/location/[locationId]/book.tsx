import { CheckoutScreen } from "@/features/checkout/CheckoutScreen";
import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";
import { withNextScreen } from "@tarvik/navigation/withNextScreen";

// Load the confirmation early, so that people see it even if the network fails once they have paid.
const loadConfirmation = () => import("../../bookingConfirmed/[reservationId]");

export default storeWithCheckoutScreen(withNextScreen(CheckoutScreen, loadConfirmation));
