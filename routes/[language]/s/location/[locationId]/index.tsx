import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";
import { StoreScreen } from "@/features/store/StoreScreen";
import { withNextScreen } from "@tarvik/navigation/withNextScreen";

export default storeWithCheckoutScreen(withNextScreen(StoreScreen, () => import("./book")));
