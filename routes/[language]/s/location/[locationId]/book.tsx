import { CheckoutScreen } from "@/features/checkout/CheckoutScreen";
import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";

export default storeWithCheckoutScreen(CheckoutScreen);
