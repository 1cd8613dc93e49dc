import { PaymentMethodButton, PaymentMethods } from "@/features/payments";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import type { EditLine } from "./editRules";

/** Names what the difference is taken from, or where a refund goes. */
export function AvailablePaymentMethod({ source, card }: Pick<EditLine, "source" | "card">) {
  const { t } = useTranslation();
  if (source === "STORE") {
    return <PaymentMethodButton brand={PaymentMethods.DirectPayment} last4={null} />;
  }
  if (source === "CARD" && card?.last4) {
    return <PaymentMethodButton brand={card.brand ?? ""} last4={`***${card.last4}`} />;
  }
  return (
    <Label2 style={tw`shrink text-black`}>
      {source === "CREDITS"
        ? t("screens.bookingDetails.modals.editBooking.components.editResult.credits")
        : t("cmp.chooseRefundMethodModal.originalPaymentMethod")}
    </Label2>
  );
}
