import { AddCredentialScreen } from "@/features/checkout/side/AddCredentialScreen";
import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";

export default storeWithCheckoutScreen(AddCredentialScreen, "addCredential");
