import { LoginScreen } from "@/features/accounts/LoginScreen";
import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";

export default storeWithCheckoutScreen(LoginScreen, "login");
