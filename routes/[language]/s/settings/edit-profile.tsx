import { ComingScreen } from "@/shell/ComingScreen";
import { authRequired } from "@/features/accounts";

export default authRequired(ComingScreen);
