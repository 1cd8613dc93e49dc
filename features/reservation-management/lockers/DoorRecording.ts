import { useEffect } from "react";

import type { Reservation } from "@/features/booking";
import { Feature } from "@tarvik/config/keys";
import { Datadog } from "@tarvik/datadog/datadog";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";

interface Props {
  reservation: Reservation;
  isOpen: boolean;
}

/** Where doors give trouble, the team can switch on to see what people do at them. */
export function DoorRecording({ reservation, isOpen }: Props) {
  const { id, checkInMethod } = reservation;
  const isWanted = useIsFeatureEnabled(Feature.LockersDopuRecordings) && isOpen;
  useEffect(() => {
    if (!isWanted) return;
    const context = { isLocker: true, reservationId: id, checkInMethod };
    void Datadog.addSessionContext("reservation", context);
    return Datadog.startSessionReplayRecording();
  }, [isWanted, id, checkInMethod]);
  return null;
}
