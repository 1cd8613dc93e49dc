import { authRequired } from "@/features/accounts";
import { CreditsScreen } from "@/features/checkout/side/CreditsScreen";

export default authRequired(CreditsScreen);
