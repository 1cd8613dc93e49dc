import { authRequired } from "@/features/accounts";
import { ChatScreen } from "@/features/reservation-management";

export default authRequired(ChatScreen);
