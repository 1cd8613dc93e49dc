import { setBasket } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Config } from "@tarvik/config/config";
import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { HandOverIllustration } from "@tarvik/rn-components/illustrations/HandOverIllustration";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { OfferModal } from "./OfferModal";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

/** After a review, offers a discount on the next booking. */
export function BookAgainModal({ visible, onDismiss }: Props) {
  const { t } = useTranslation();
  const book = () => {
    Analytics.track(InteractionEvents.BookAgainModalBookButtonPressed);
    // Put the coupon into the basket, not into the route: the search reads its route only when it
    // opens.
    setBasket({ couponCode: Config.bookAgainCoupon });
    onDismiss();
  };
  return (
    <OfferModal
      name="BookAgainModal"
      visible={visible}
      onDismiss={onDismiss}
      illustration={<HandOverIllustration height={240} width={240} />}
      title={t("cmp.bookAgainModal.title")}
      action={t("cmp.bookAgainModal.cta")}
      onAction={book}
    >
      <Paragraph1 style={tw`text-center text-black`}>
        <Trans
          components={{ 1: <Text style={tw`font-bold`} /> }}
          i18nKey="cmp.bookAgainModal.promo"
        />
      </Paragraph1>
      <Paragraph1 style={tw`text-center text-neutral-800`}>
        {t("cmp.bookAgainModal.cancellation")}
      </Paragraph1>
    </OfferModal>
  );
}
