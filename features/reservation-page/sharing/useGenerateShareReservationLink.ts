import { useGetDeepLinkQuery } from "@/api/hooks";
import type { Reservation } from "@/features/booking";
import { SHARED_RESERVATION_SOURCE } from "@/features/reservation";
import { generateDeepLink } from "@tarvik/deep-links/generateDeepLink";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { App } from "@tarvik/utils/app";

/**
 * Makes the link that shows the booking to a friend. `fromEmail` tells whether the share button in
 * a mail led here.
 */
export function useGenerateShareReservationLink({ reservation }: { reservation: Reservation }) {
  const { params } = useRouteParams<{ from?: string }>();
  const fromEmail = params.from === "share-from-email";

  // The path needs `utm_source`, or the app would ask the friend to sign in.
  const query = new URLSearchParams({
    friend: reservation.user?.firstName ?? "",
    utm_source: SHARED_RESERVATION_SOURCE,
  });
  // Not everything that reads the link takes a plus for a blank. The friend would see "Mary+Ann's
  // booking".
  const path = `/confirmation/${reservation.id}?${query.toString().replaceAll("+", "%20")}`;
  const attributionParams = {
    utmSource: SHARED_RESERVATION_SOURCE,
    utmCampaign: SHARED_RESERVATION_SOURCE,
    utmMedium: fromEmail ? "email" : "app",
  };
  const { data } = useGetDeepLinkQuery({ path, attributionParams, omitUserIdentifier: true });

  return {
    fromEmail,
    // The back end's link is shorter. If it isn't there yet, don't wait for it.
    shareReservationLink:
      data?.deepLink || generateDeepLink({ app: App.Customer, path, attributionParams }),
  };
}
