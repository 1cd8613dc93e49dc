import { isPaidWithDirectPayment, type Reservation } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";

import { type EditedStay, EditResult, getEditResult } from "./editRules";
import type { ReconciledPrice } from "./useReconciledPrice";

interface Props {
  reservation: Reservation;
  stay: EditedStay;
  price: ReconciledPrice;
  isSending: boolean;
  onPress: () => void;
}

export function ConfirmButton({ reservation, stay, price, isSending, onPress }: Props) {
  const { t } = useTranslation();
  const { quote, isLoading } = price;
  const isPaidNow =
    getEditResult(quote) === EditResult.Pay && !isPaidWithDirectPayment(reservation);
  return (
    <Button
      disabled={!quote || !stay.isChanged || !stay.hasProducts}
      loading={isLoading || isSending}
      onPress={onPress}
    >
      {isPaidNow
        ? t("screens.bookingDetails.modals.editBooking.components.content.confirmAndPay")
        : t("screens.bookingDetails.modals.editBooking.components.content.confirm")}
    </Button>
  );
}
