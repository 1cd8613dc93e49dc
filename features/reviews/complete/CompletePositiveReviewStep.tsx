import { useEffect } from "react";
import { View } from "react-native";

import { useLoyaltyProgram, useReferralStatus, useUser } from "@/features/customer";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { getReferralLink } from "@tarvik/deep-links/getReferralLink";
import { formatCurrencyWhole } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { askForStoreReview } from "@tarvik/rn-app/askForStoreReview";
import { useShare } from "@tarvik/rn-app/useShare";
import { Artwork } from "@tarvik/rn-components/Artwork";
import { Button } from "@tarvik/rn-components/Button";
import { SuccessIllustration } from "@tarvik/rn-components/illustrations/SuccessIllustration";
import { Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { nop } from "@tarvik/utils/nop";

import { useReview } from "../ReviewProvider";
import { useExternalReview } from "../useExternalReview";
import { TipArea } from "./TipArea";

/** An invited friend saves this much, and the person who invited them earns as much. */
const REFERRAL_DOLLARS = 5;

export function CompletePositiveReviewStep() {
  const { t } = useTranslation();
  const { relevantUserCoupon } = useLoyaltyProgram();
  const { code } = useReferralStatus();
  useStoreReviewPrompt();
  return (
    <View style={tw`w-full max-w-96 items-center gap-6`}>
      {(!relevantUserCoupon || !code) && (
        <Title3 level={2} style={tw`text-center text-black`}>
          {t("cmp.completePositiveReviewStep.heading")}
        </Title3>
      )}
      <Artwork of={SuccessIllustration} height={code ? 120 : 160} width={288} />
      {code && <Invitation code={code} />}
      <TipArea />
    </View>
  );
}

function Invitation({ code }: { code: string }) {
  const { t } = useTranslation();
  const { firstName } = useUser().user;
  const discount = formatCurrencyWhole(REFERRAL_DOLLARS, "USD");
  const share = useShare({
    title: t("cmp.completePositiveReviewStep.shareTitle"),
    message: t("cmp.completePositiveReviewStep.shareMessage", { discount, code }),
    link: getReferralLink({ code, firstName }),
    eventName: InteractionEvents.ReviewReferralLinkShared,
  });
  return (
    <View style={tw`max-w-64 items-center`}>
      <Title3 level={2} style={tw`text-center text-black`}>
        {t("cmp.completePositiveReviewStep.referralHeading", { discount })}
      </Title3>
      <Paragraph1 style={tw`mt-2 text-center text-neutral-800`}>
        {t("cmp.completePositiveReviewStep.referralText", { discount })}
      </Paragraph1>
      <Button variant="secondary" onPress={() => void share()} viewStyle={tw`mt-4`}>
        {t("cmp.completePositiveReviewStep.referralButton")}
      </Button>
    </View>
  );
}

const asked = new Set<string | null | undefined>();

/**
 * After five stars, asks for a review in the app store, unless the store's own Google page wants
 * one.
 */
function useStoreReviewPrompt() {
  const { review } = useReview();
  const external = useExternalReview();
  const isWanted =
    review.rating === 5 &&
    external !== undefined &&
    !("gmbSource" in external && external.gmbSource === "store");
  useEffect(() => {
    if (!isWanted || asked.has(review.id)) return;
    asked.add(review.id);
    askForStoreReview().catch(nop);
  }, [isWanted, review.id]);
}
