import BadgePercent from "lucide-react-native/icons/badge-percent";

import { CouponStatus } from "@/api/enums";
import { usePriceQuote } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";

import { useIsGmbSource } from "./useIsGmbSource";

const OFFERS: Readonly<Record<string, string>> = { MAPS10OFF: "10%", MAPS20OFF: "20%" };

/** Confirms the discount that the map listing promised, once it is in the price. */
export function GMBOfferBanner() {
  const { t } = useTranslation();
  const isGmbSource = useIsGmbSource();
  const coupon = usePriceQuote().priceQuote?.coupon;
  const percentOff =
    coupon?.status === CouponStatus.Valid ? OFFERS[coupon.code.toUpperCase()] : undefined;
  if (!isGmbSource || !percentOff) return null;
  return (
    <AlertBanner
      leftIcon={<BadgePercent />}
      message={t("cmp.gmbOfferBanner.discount", { percentOff })}
      numberOfLines={2}
      type="SUCCESS"
    />
  );
}
