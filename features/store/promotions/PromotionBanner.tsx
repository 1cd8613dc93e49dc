import { useEffect } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import { NEW_ON_TARVIK_DISCOUNT_CODE, useBasket, useCouponRefusal } from "@/features/booking";
import { useLoyaltyProgram } from "@/features/customer";
import { Analytics } from "@tarvik/analytics/analytics";
import { CouponEvents } from "@tarvik/analytics/events";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";

export const PROMOTION_BANNER_HEIGHT = 48;

interface Promotion {
  coupon: string;
  loyaltyCode: string | undefined;
  isLoading: boolean;
  isCompact: boolean;
}

/**
 * Phones show only coupons that the customer has brought along, wide windows also loyalty
 * discounts.
 */
export function isPromotionShown({ coupon, loyaltyCode, isLoading, isCompact }: Promotion) {
  if (isLoading || !coupon) return Boolean(loyaltyCode) && !isCompact;
  if (coupon === NEW_ON_TARVIK_DISCOUNT_CODE) return false;
  return coupon !== loyaltyCode || !isCompact;
}

/** Tells people that they get a discount. */
export function PromotionBanner({ viewStyle }: { viewStyle?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const coupon = useBasket(({ basket }) => basket.couponCode);
  const { relevantUserCoupon, isLoading } = useLoyaltyProgram();
  const isRefused = useCouponRefusal(coupon) !== undefined;
  const isCompact = prefixMatchSmallOrNative();
  const loyaltyCode = relevantUserCoupon?.coupon?.code ?? undefined;
  const isVisible = !isRefused && isPromotionShown({ coupon, loyaltyCode, isLoading, isCompact });

  useEffect(() => {
    if (!isVisible) return;
    Analytics.track(CouponEvents.CouponBannerShown, {
      couponCode: coupon,
      userCouponCode: loyaltyCode,
    });
  }, [isVisible, coupon, loyaltyCode]);

  if (!isVisible) return null;
  const message =
    coupon && coupon !== loyaltyCode
      ? t("cmp.promotionBanner.message2")
      : t("cmp.promotionBanner.loyaltyDiscountMessage", {
          discount: relevantUserCoupon?.coupon?.value ?? undefined,
        });
  return (
    <AlertBanner
      message={isCompact ? message : message.replaceAll("\n", " ")}
      messageStyle={tw`grow text-center`}
      type="SUCCESS"
      viewStyle={[tw`items-center`, { minHeight: PROMOTION_BANNER_HEIGHT }, viewStyle]}
    />
  );
}
