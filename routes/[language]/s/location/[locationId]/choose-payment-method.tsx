import { ChoosePaymentMethodScreen } from "@/features/checkout/side/ChoosePaymentMethodScreen";
import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";

export default storeWithCheckoutScreen(ChoosePaymentMethodScreen, "choosePaymentMethod");
