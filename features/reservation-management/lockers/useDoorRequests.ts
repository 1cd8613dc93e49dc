import { HelpReason } from "@/api/helpReason";
import { useLockerDropOffMutation, useLockerPickupMutation, useTarvikSdk } from "@/api/hooks";
import type { Reservation } from "@/features/booking";
import { useReservationSupport } from "@/features/reservation";
import { Datadog } from "@tarvik/datadog/datadog";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useToast } from "@tarvik/rn-components/useToast";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { isRefusal } from "@tarvik/utils/getQueryErrorMessage";
import { notEmpty } from "@tarvik/utils/notEmpty";
import { sleep } from "@tarvik/utils/sleep";

import { askDoor, type DoorAnswer, type DoorPurpose, STATUS_AFTER } from "./askDoor";
import { isOverdue } from "./isOverdue";
import type { Locker } from "./lockerRules";
import { useBookingRead } from "./useBookingRead";

/**
 * This is kept outside of the page. Customers who leave it and come back must not open the same
 * door twice.
 */
const useBusyDoors = createZustandStore<{ doors: string[] }>({
  name: "useBusyDoors",
  initializer: () => ({ doors: [] }),
});

/** Opens doors through the back end, with one request at a time for each door. */
export function useDoorRequests(reservation: Reservation) {
  const { t } = useTranslation();
  const toast = useToast();
  const sdk = useTarvikSdk();
  const readBooking = useBookingRead();
  const { createConversation } = useReservationSupport(reservation.id);
  const dropOff = useLockerDropOffMutation().mutateAsync;
  const pickup = useLockerPickupMutation().mutateAsync;
  const { doors } = useBusyDoors();

  /** Returns what came of the request, or undefined if none was sent. */
  async function openDoor(
    locker: Locker,
    purpose: DoorPurpose,
  ): Promise<DoorAnswer["kind"] | undefined> {
    const { lockerDoor, externalReservationId } = locker;
    const { id } = reservation;
    if (!lockerDoor) {
      const { CantPickUpLocker, NeedHelpWithLockerDropOff } = HelpReason;
      const reason = purpose === "store" ? NeedHelpWithLockerDropOff : CantPickUpLocker;
      await createConversation({ reason });
      return undefined;
    }
    const key = `${id} ${lockerDoor}`;
    if (useBusyDoors.getState().doors.includes(key)) return undefined;

    useBusyDoors.setState((state) => ({ doors: [...state.doors, key] }));
    const ask = purpose === "empty" ? pickup : dropOff;
    const status = STATUS_AFTER[purpose];
    const hasDone = async () => {
      const { reservation: latest } = await sdk.GetReservation({ id });
      const door = latest?.lockers
        ?.filter(notEmpty)
        .find((each) => each.externalReservationId === externalReservationId);
      return door?.status === status;
    };
    let isAnswered = true;
    try {
      const answer = await askDoor({
        send: () => ask({ input: { reservationId: id, lockerDoor } }),
        hasDone: status && hasDone,
        isRefusal,
        wait: sleep,
      });
      if (answer.kind === "refused") {
        Datadog.addError(answer.error);
        const help = t("cmp.lockerOpenDoorButton.pendingStep.issues");
        // To those who are late for a visit, the sheet explains that they must take all out.
        const isExplained = purpose === "visit" && isOverdue(reservation);
        if (!isExplained) toast.error(t("cmp.lockerDoors.refused", { help }));
      }
      isAnswered = answer.kind !== "unanswered";
      if (!isAnswered) toast.error(t("cmp.lockerDoors.noAnswer"));
      return answer.kind;
    } finally {
      const reading = readBooking();
      // The door stays busy until the booking is loaded. If the door's request got no answer, don't
      // wait for the booking either: the customer may try again.
      if (isAnswered) await reading;
      useBusyDoors.setState((state) => ({ doors: state.doors.filter((each) => each !== key) }));
    }
  }

  const isBusy = ({ lockerDoor }: Locker) => doors.includes(`${reservation.id} ${lockerDoor}`);
  return { openDoor, isBusy };
}
