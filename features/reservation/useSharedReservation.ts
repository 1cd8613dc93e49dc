import { useRouteParams } from "@tarvik/navigation/useRouteParams";

export const SHARED_RESERVATION_SOURCE = "share_reservation_link";

/** Whether the page was opened through a link that somebody sent, and who did. */
export function useSharedReservation() {
  const { params } = useRouteParams<{ utm_source?: string | string[]; friend?: string }>();
  return {
    // The back end may add the source to a path that names it already.
    isSharedReservation: [params.utm_source].flat().includes(SHARED_RESERVATION_SOURCE),
    personWhoShared: params.friend ?? null,
  };
}
