import { useEffect } from "react";

import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { ReferralIllustration } from "@tarvik/rn-components/illustrations/ReferralIllustration";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { OfferModal } from "./OfferModal";

interface ReferralCodeReceivedModalProps {
  coupon: string;
  friend?: string;
  visible: boolean;
  onDismiss: () => void;
}

/** Tells people about a friend's coupon, which is already in their basket. */
export function ReferralCodeReceivedModal({
  coupon,
  friend,
  visible,
  onDismiss,
}: ReferralCodeReceivedModalProps) {
  const { t } = useTranslation();
  useEffect(() => {
    if (visible) Analytics.track(InteractionEvents.ReferralCodeReceivedModalDisplayed);
  }, [visible]);

  return (
    <OfferModal
      name="ReferralCodeReceivedModal"
      visible={visible}
      onDismiss={onDismiss}
      illustration={<ReferralIllustration height={240} width={240} />}
      title={
        friend
          ? t("cmp.referralCodeReceivedModal.title", { friend })
          : t("cmp.referralCodeReceivedModal.titleEmpty")
      }
      action={t("cmp.referralCodeReceivedModal.cta")}
      onAction={onDismiss}
    >
      <Paragraph1 style={tw`text-center text-neutral-800`}>
        {t("cmp.referralCodeReceivedModal.subtitleV3")}
      </Paragraph1>
      <Paragraph1 style={tw`text-center text-neutral-800`}>
        {t("cmp.referralCodeReceivedModal.instructions")}
      </Paragraph1>
      <Paragraph1 style={tw`text-center text-black`}>
        <Trans
          components={{ bold: <Text style={tw`font-bold`} /> }}
          i18nKey="cmp.referralCodeReceivedModal.coupon"
          values={{ coupon }}
        />
      </Paragraph1>
    </OfferModal>
  );
}
