import type { Reservation } from "@/features/booking";
import { Config } from "@tarvik/config/config";
import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";

import { QRCode } from "./QRCode";

interface Props {
  reservation: Pick<Reservation, "id" | "pin" | "customQrCode">;
  size: number;
  utmSource?: string;
}

/** The code that the store's staff scan to find the booking. */
export function BookingQRCode({ reservation, size, utmSource = "customer_app_android" }: Props) {
  const customCode = useCustomQrCode(reservation);
  return <QRCode size={size} value={customCode ?? getCounterAddress(reservation, utmSource)} />;
}

/** The code that the back end gave this booking instead of the usual one, if that feature is on. */
export function useCustomQrCode({ customQrCode }: Pick<Reservation, "customQrCode">) {
  const [isOn, isLoaded] = useFeatureFlag(FeatureFlag.ExcessBaggageQRCode);
  return isLoaded && isOn && customQrCode ? customQrCode : undefined;
}

function getCounterAddress({ id, pin }: Props["reservation"], source: string) {
  const query = new URLSearchParams({ id, ...(pin && { pin }), utm_source: source });
  return `${Config.apps.partner}/bookings?${query}`;
}
