import type { StyleProp, ViewStyle } from "react-native";
import BadgePercent from "lucide-react-native/icons/badge-percent";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";

import { useNewOnTarvikDiscount } from "./useNewOnTarvikDiscount";

interface NewPartnerPromotionBannerProps {
  isNewOnTarvik: boolean;
  viewStyle?: StyleProp<ViewStyle>;
}

export function NewPartnerPromotionBanner({
  isNewOnTarvik,
  viewStyle,
}: NewPartnerPromotionBannerProps) {
  const { t } = useTranslation();
  const { showDiscountOnNewStores } = useNewOnTarvikDiscount({ isNewOnTarvik });
  if (!showDiscountOnNewStores) return null;
  return (
    <AlertBanner
      leftIcon={<BadgePercent />}
      message={t("cmp.newPartnerPromotionBanner.message2")}
      numberOfLines={2}
      type="SUCCESS"
      viewStyle={viewStyle}
    />
  );
}
