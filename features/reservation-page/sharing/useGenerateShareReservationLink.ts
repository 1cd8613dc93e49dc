import { useGetDeepLinkQuery } from "@/api/hooks";
import type { Reservation } from "@/features/booking";
import { SHARED_RESERVATION_SOURCE } from "@/features/reservation";
import { generateDeepLink } from "@tarvik/deep-links/generateDeepLink";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { App } from "@tarvik/utils/app";

/** The link that shows the booking to a friend, and whether a mail's share button led here. */
export function useGenerateShareReservationLink({ reservation }: { reservation: Reservation }) {
  const { params } = useRouteParams<{ from?: string }>();
  const fromEmail = params.from === "share-from-email";

  // The app opens the path as it is. Without the source it would ask the friend to log in.
  const query = new URLSearchParams({
    friend: reservation.user?.firstName ?? "",
    utm_source: SHARED_RESERVATION_SOURCE,
  });
  // Not every reader takes a plus for a blank: the friend would see "Mary+Ann's booking".
  const path = `/confirmation/${reservation.id}?${query.toString().replaceAll("+", "%20")}`;
  const attributionParams = {
    utmSource: SHARED_RESERVATION_SOURCE,
    utmCampaign: SHARED_RESERVATION_SOURCE,
    utmMedium: fromEmail ? "email" : "app",
  };
  const { data } = useGetDeepLinkQuery({ path, attributionParams, omitUserIdentifier: true });

  return {
    fromEmail,
    // Nobody waits for the back end's shorter one.
    shareReservationLink:
      data?.deepLink || generateDeepLink({ app: App.Customer, path, attributionParams }),
  };
}
