import { authRequired } from "@/features/accounts";
import { AddPaymentMethodScreen } from "@/features/checkout/side/AddPaymentMethodScreen";

export default authRequired(AddPaymentMethodScreen);
