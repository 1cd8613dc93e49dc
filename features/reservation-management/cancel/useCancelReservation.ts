import { useTarvikSdk } from "@/api/hooks";
import { type Reservation, useChangeEngine } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useToast } from "@tarvik/rn-components/useToast";

import { useLeaveDoors } from "../lockers/lockerVisits";
import { moves } from "../rebook/appMoves";
import { isMovedAway } from "../rebook/findMovedBookings";
import { cancelBooking, toCancelChange } from "./cancelChange";

type Given = Parameters<typeof toCancelChange>;

/**
 * Cancels a booking if the refund is still as shown. If not, shows the new one and sends nothing.
 */
export function useCancelReservation(reservation: Reservation) {
  const { t } = useTranslation();
  const toast = useToast();
  const sdk = useTarvikSdk();
  const { change } = useChangeEngine();
  const leaveDoors = useLeaveDoors();

  /** True if the booking is cancelled, or if the support team has been asked to cancel it. */
  return async function cancel(input: Given[1], terms: Given[2]) {
    const { kind } = await cancelBooking(toCancelChange(sdk, input, terms), {
      change,
      isMovedAway,
      forgetMove: moves.forget,
    });
    if (kind === "done") leaveDoors(reservation);
    if (kind === "changed") {
      toast.error(t("cmp.editBookingModal.components.content.changedMeanwhile"));
    }
    if (kind === "refused") toast.error(t("hook.useCancelReservation.failed"));
    // The booking may be cancelled although no answer came. The next press finds out.
    if (kind === "unreachable" || kind === "unknown") {
      toast.error(t("hook.useCancelReservation.noConnection"));
    }
    return kind === "done";
  };
}
