import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import type { Reservation } from "@/features/booking";
import { useUserMaybe } from "@/features/customer";
import { Campaigns } from "@tarvik/analytics/campaigns";
import { Config } from "@tarvik/config/config";
import { useLocale } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { replacePathParams } from "@tarvik/navigation/replacePathParams";

/**
 * The address that opens the booking on the owner's phone. For guests, it contains the nonce that
 * makes them the owner there, so no service for short links may see it.
 */
export function usePhoneAddress({ id, userId }: Pick<Reservation, "id" | "userId">) {
  const { language } = useLocale();
  const { getNonce } = useReservationNonces();
  const isOwnAccount = useUserMaybe()?.id === userId;
  const nonce = isOwnAccount ? undefined : getNonce(id);
  const path = replacePathParams(AppRoute.Confirmation, { language, reservationId: id });
  const query = new URLSearchParams({
    ...(nonce && { reservationNonce: nonce }),
    utm_source: "customer_app",
    utm_campaign: Campaigns.RESERVATION_DETAILS_DESKTOP_LANDING_PAGE,
  });
  return `${Config.apps.customer}${path}?${query}`;
}
