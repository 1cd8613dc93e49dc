import { View } from "react-native";

import { useLoyaltyProgram } from "@/features/customer";
import { useICUTranslation } from "@tarvik/i18n/icuTranslator";
import { ReferralIllustration } from "@tarvik/rn-components/illustrations/ReferralIllustration";
import { Caption, Label1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { getPercentage } from "./getPercentage";

/** Tells regular customers how much less their next booking will cost. */
export function LoyaltyDiscountBanner() {
  const { t } = useICUTranslation();
  const discount = getPercentage(useLoyaltyProgram().relevantUserCoupon);
  if (!discount) return null;
  return (
    <View style={tw`mt-8 w-full flex-row items-center gap-3 rounded-xl bg-primary-100 p-4`}>
      <ReferralIllustration height={60} width={60} />
      <View style={tw`flex-1`}>
        <Label1>{t("cmp.loyaltyProgram.loyaltyProgramBanner.titleV3", { discount })}</Label1>
        <Caption style={tw`mt-1`}>
          {t("cmp.loyaltyProgram.loyaltyProgramBanner.subtitleV2")}
        </Caption>
      </View>
    </View>
  );
}
