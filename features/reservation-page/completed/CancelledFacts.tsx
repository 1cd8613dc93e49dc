import type { Reservation } from "@/features/booking";
import {
  ConfirmationScreenCard,
  CostBreakdown,
  getTranslatedCancellationReason,
} from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { hasRequiredFields } from "@tarvik/utils/hasRequiredFields";

/** What a cancelled booking had cost, and why it ended. */
export function CancelledFacts({ reservation }: { reservation: Reservation }) {
  return (
    <>
      <CostBreakdownCard reservation={reservation} />
      <CancellationReason reservation={reservation} />
    </>
  );
}

const prices = [
  "currency",
  "serviceFee",
  "subTotal",
  "numberOfDays",
  "nonBillableDays",
  "amount",
] as const;

export function CostBreakdownCard({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  // If some prices are missing, the others would add up to a wrong total.
  if (!hasRequiredFields(reservation, prices)) return null;
  const { amount, bags, ...costs } = reservation;
  return (
    <ConfirmationScreenCard title={t("cmp.bookingConfirmation.costBreakdown")}>
      <CostBreakdown {...costs} bags={bags ?? 0} total={amount} />
    </ConfirmationScreenCard>
  );
}

function CancellationReason({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  return (
    <ConfirmationScreenCard title={t("cmp.bookingConfirmation.cancellationReason")}>
      <Paragraph1>{getTranslatedCancellationReason(reservation.cancellationReason)}</Paragraph1>
    </ConfirmationScreenCard>
  );
}
