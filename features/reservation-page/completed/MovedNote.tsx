import { RefundReason } from "@/api/enums";
import type { Reservation } from "@/features/booking";
import { useReservationManagement, useSharedReservation } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useNow } from "@tarvik/utils/useNow";

/** With these, people give their bags to nobody here. */
const wantsNoStore: (string | undefined)[] = [
  RefundReason.ChangeOfPlans,
  RefundReason.FoundAnotherService,
  RefundReason.PaidWithCashInstead,
];

/**
 * Tells where a moved booking may be. The back end shows it as cancelled, and only the device that
 * moved it knows the new one.
 */
export function MovedNote({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { isReservationOwner } = useReservationManagement();
  const { isSharedReservation } = useSharedReservation();
  const isOver = Date.parse(reservation.checkOutDate ?? "") < useNow();
  const mayBeMoved = !wantsNoStore.includes(reservation.cancellationReason?.toUpperCase());
  if (isOver || !mayBeMoved || !(isReservationOwner || isSharedReservation)) return null;
  return (
    <Paragraph2 style={tw`text-neutral-800`}>
      {isReservationOwner
        ? t("bookingConfirmation.perhapsMoved")
        : t("bookingConfirmation.perhapsMovedByFriend")}
    </Paragraph2>
  );
}
