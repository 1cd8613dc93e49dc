import { useRouteParams } from "@tarvik/navigation/useRouteParams";

export const SHARED_RESERVATION_SOURCE = "share_reservation_link";

/** Whether the page was opened through a link that somebody sent, and who did. */
export function useSharedReservation() {
  const { params } = useRouteParams<{ utm_source?: string; friend?: string }>();
  return {
    isSharedReservation: params.utm_source === SHARED_RESERVATION_SOURCE,
    personWhoShared: params.friend ?? null,
  };
}
