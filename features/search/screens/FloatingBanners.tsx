import { useFirstActiveReservation } from "@/features/booking";
import { useReservationSupport } from "@/features/reservation";

import { ActiveReservationBanner, ActiveReservationChatsBanner } from "./ReservationBanners";

interface FloatingBannersProps {
  /** Who has looked into the talk once finds it in the messenger. */
  wasChatOpened: boolean;
  onOpenChat: () => void;
}

/** What a customer may want to go on with: a booking, a talk with the support team. */
export function FloatingBanners({ wasChatOpened, onOpenChat }: FloatingBannersProps) {
  const { reservation, loading } = useFirstActiveReservation();
  const { conversations, openConversation } = useReservationSupport();
  const conversationId = conversations[0]?.id;
  return (
    <>
      {reservation && !loading && <ActiveReservationBanner reservation={reservation} />}
      {conversationId && !wasChatOpened && (
        <ActiveReservationChatsBanner
          onPress={() => {
            onOpenChat();
            void openConversation(conversationId);
          }}
        />
      )}
    </>
  );
}
