import { useEffect } from "react";

import type { Reservation } from "@/features/booking";
import { Feature } from "@tarvik/config/keys";
import { Datadog } from "@tarvik/datadog/datadog";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";

interface Props {
  reservation: Reservation;
  isOpen: boolean;
}

/**
 * Records what people do on the screen while they use a door, if the team has switched this on to
 * find out why doors cause trouble.
 */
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
