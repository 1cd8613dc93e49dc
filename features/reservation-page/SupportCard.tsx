import Headset from "lucide-react-native/icons/headset";

import {
  ConfirmationScreenCard,
  InteractionItem,
  useReservationSupport,
} from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { hasSupport } from "@tarvik/intercom/support";
import { tw } from "@tarvik/theme/tw";

/**
 * Leads straight to the support team. Friends see it, too, though they can't change the booking.
 */
export function SupportCard({ reservationId }: { reservationId: string }) {
  const { t } = useTranslation();
  const { createConversation, isCreatingConversation } = useReservationSupport(reservationId);
  if (!hasSupport()) return null;
  return (
    <ConfirmationScreenCard style={tw`py-0`}>
      <InteractionItem
        icon={<Headset />}
        content={t("cmp.bookingConfirmation.reachOutToSupport")}
        isBusy={isCreatingConversation}
        onPress={() => void createConversation()}
      />
    </ConfirmationScreenCard>
  );
}
