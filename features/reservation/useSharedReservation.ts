import { useRouteParams } from "@tarvik/navigation/useRouteParams";

export const SHARED_RESERVATION_SOURCE = "share_reservation_link";

/** Whether somebody has shared the link that opened this page, and who. */
export function useSharedReservation() {
  const { params } = useRouteParams<{ utm_source?: string | string[]; friend?: string }>();
  return {
    // The address may contain the source twice, as the back end adds it without looking.
    isSharedReservation: [params.utm_source].flat().includes(SHARED_RESERVATION_SOURCE),
    personWhoShared: params.friend ?? null,
  };
}
