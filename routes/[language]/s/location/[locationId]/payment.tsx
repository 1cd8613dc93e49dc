import { CreditsScreen } from "@/features/checkout/side/CreditsScreen";
import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";

export default storeWithCheckoutScreen(CreditsScreen, "paymentMethods");
