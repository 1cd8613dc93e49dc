import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import { useUserMaybe } from "@/features/customer";
import { useReservationSupport } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { hasSupport } from "@tarvik/intercom/support";
import { Button } from "@tarvik/rn-components/Button";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { isUnpayable, type ReconciledQuote } from "./editRules";

export function useIsUnpayable(reservation: Reservation, quote: ReconciledQuote | undefined) {
  const cards = useUserMaybe()?.billingInformation.availableCards ?? [];
  return isUnpayable(reservation, quote, cards.length > 0);
}

interface Props {
  reservationId: string;
  /** Why nothing can be added. */
  text: string;
}

/**
 * Replaces the confirm button when nothing can pay for the change. The back end would refuse it, so
 * the support team has to help.
 */
export function NoWayToPay({ reservationId, text }: Props) {
  const { t } = useTranslation();
  const { createConversation, isCreatingConversation } = useReservationSupport(reservationId);
  return (
    <View accessibilityLiveRegion="polite" style={tw`w-full gap-3`}>
      <Paragraph2 style={tw`text-center text-black`}>{text}</Paragraph2>
      {hasSupport() && (
        <Button loading={isCreatingConversation} onPress={() => void createConversation()}>
          {t("cmp.lockerOpenDoorButton.bagsDontFitStep.contactSupport")}
        </Button>
      )}
    </View>
  );
}
