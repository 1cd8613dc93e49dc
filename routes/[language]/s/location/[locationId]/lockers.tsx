import { LockerSelectionScreen } from "@/features/checkout/side/LockerSelectionScreen";
import { withNextScreen } from "@tarvik/navigation/withNextScreen";

export default withNextScreen(LockerSelectionScreen, () => import("./book"));
