import { View } from "react-native";

import { useLoyaltyProgram } from "@/features/customer";
import { formatShortStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Artwork } from "@tarvik/rn-components/Artwork";
import { SupportIllustration } from "@tarvik/rn-components/illustrations/SupportIllustration";
import { Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { getPercentage } from "../getPercentage";
import { useReview } from "../ReviewProvider";

export function CompleteNegativeReviewStep() {
  const texts = useTexts();
  return (
    <View style={tw`w-full max-w-96 items-center gap-4`}>
      <Artwork of={SupportIllustration} height={160} width={288} />
      {texts.headings.map((heading) => (
        <Title3 key={heading} level={2} style={tw`text-center text-black`}>
          {heading}
        </Title3>
      ))}
      <Paragraph1 style={tw`text-center text-neutral-800`}>{texts.text}</Paragraph1>
    </View>
  );
}

function useTexts() {
  const { t } = useTranslation();
  const { creditsTransaction: credits } = useReview().persistedReview;
  const discount = getPercentage(useLoyaltyProgram().relevantUserCoupon);
  if (discount) {
    return {
      headings: [t("cmp.completeNegativeReviewStep.loyaltyDiscountHeadingV2", { discount })],
      text: t("cmp.completeNegativeReviewStep.loyaltyDiscountApplied"),
    };
  }
  const heading = t("cmp.completeNegativeReviewStep.heading");
  if (!credits?.amount) {
    return { headings: [heading], text: t("cmp.completeNegativeReviewStep.text") };
  }
  const price = formatShortStripeAmount(credits.amount, credits.currency ?? undefined);
  return {
    headings: [heading, t("cmp.completeNegativeReviewStep.withCreditsHeading", { price })],
    text: t("cmp.completeNegativeReviewStep.withCreditsText", { price }),
  };
}
