import { AddPaymentMethodScreen } from "@/features/checkout/side/AddPaymentMethodScreen";
import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";

export default storeWithCheckoutScreen(AddPaymentMethodScreen, "addPaymentMethod");
