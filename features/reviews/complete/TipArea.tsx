import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Chip } from "@tarvik/rn-components/Chip";
import { Paragraph1, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { TipSelector } from "../kit/TipSelector";
import { useReview } from "../ReviewProvider";
import { useTipping } from "../TippingProvider";
import { useTipPress } from "./useTipPress";

/** Offers to tip the store, or tells what became of the tip. */
export function TipArea() {
  const { t } = useTranslation();
  const { reservation } = useReview();
  const tipping = useTipping();
  const sendTip = useTipPress();

  if (tipping.hasSubmitted) {
    return (
      <View style={tw`items-center gap-2`}>
        <Title5 level={2} style={tw`text-center`}>
          {t("cmp.completePositiveReviewStep.tippedTitle")}
        </Title5>
        <Paragraph1 style={tw`text-center text-neutral-800`}>
          {tipping.amount
            ? t("cmp.completePositiveReviewStep.tippedText")
            : t("ctx.tipping.tip.earlier")}
        </Paragraph1>
        {tipping.amount ? (
          <Chip isSelected pointerEvents="none" style={tw`self-center`}>
            {t("cmp.completePositiveReviewStep.tippedPill", { tip: tipping.formattedAmount })}
          </Chip>
        ) : null}
      </View>
    );
  }
  if (tipping.isUnknown) {
    return (
      <Paragraph1 accessibilityLiveRegion="polite" style={tw`text-center`}>
        {t("ctx.tipping.tip.unknown")}
      </Paragraph1>
    );
  }
  if (!tipping.isEnabled) return null;
  return (
    <TipSelector
      amount={tipping.amount}
      baseAmount={reservation.amount ?? 0}
      currency={tipping.currency}
      locked={tipping.isSubmitting}
      onSubmitCustomTip={(amount) => void sendTip(amount)}
      setAmount={tipping.setAmount}
    />
  );
}
