import { useFirstActiveReservation } from "@/features/booking";
import { useReservationSupport } from "@/features/reservation";

import { ActiveReservationBanner, ActiveReservationChatsBanner } from "./ReservationBanners";

interface FloatingBannersProps {
  /**
   * Hides the banner of the support chat. Once people have opened the chat, they find it in the
   * messenger.
   */
  wasChatOpened: boolean;
  onOpenChat: () => void;
}

/** Banners that lead back to a current booking and to a chat with the support team. */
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
