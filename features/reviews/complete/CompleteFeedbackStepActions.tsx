import { View } from "react-native";

import { useUser } from "@/features/customer";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { Button } from "@tarvik/rn-components/Button";
import { tw } from "@tarvik/theme/tw";
import { nop } from "@tarvik/utils/nop";

import { useReviewModalStepper } from "../kit/ReviewModalStepper";
import { isPositiveReview } from "../review";
import { useReview } from "../ReviewProvider";
import { useTipping } from "../TippingProvider";
import { useTipPress } from "./useTipPress";

/** The buttons under the thanks. There is always one that closes the sheet. */
export function CompleteFeedbackStepActions() {
  const { review } = useReview();
  return isPositiveReview(review) ? <PositiveActions /> : <NegativeActions />;
}

function PositiveActions() {
  const { t } = useTranslation();
  const { t: tApp } = useTranslation("rn-app");
  const { goForward } = useReviewModalStepper();
  const { isEnabled, amount, formattedAmount, isSubmitting, hasSubmitted, isUnknown } =
    useTipping();
  const sendTip = useTipPress();
  if (!isEnabled || !amount || hasSubmitted || isUnknown)
    return <Button onPress={goForward}>{tApp("cmp.reviewModalStepper.done")}</Button>;
  return (
    <Button loading={isSubmitting} onPress={() => void sendTip(amount)}>
      {`${t("cmp.completePositiveReviewStepActions.tipButton")} · ${formattedAmount}`}
    </Button>
  );
}

function NegativeActions() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { creditsTransaction } = useReview().persistedReview;
  const { goForward, close } = useReviewModalStepper();
  const { loadUserProfile } = useUser();
  const showCredits = () => {
    loadUserProfile().catch(nop);
    close();
    navigation.navigate(AppRoute.Credits);
  };
  return (
    <View style={tw`gap-2`}>
      {creditsTransaction && (
        <Button onPress={showCredits}>{t("cmp.completeFeedbackStepActions.primaryButton")}</Button>
      )}
      <Button variant={creditsTransaction ? "ghost" : "primary"} onPress={goForward}>
        {t("cmp.completeFeedbackStepActions.ghostButton")}
      </Button>
    </View>
  );
}
