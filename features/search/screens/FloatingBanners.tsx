import { useFirstActiveReservation } from "@/features/booking";
import { useReservationSupport } from "@/features/reservation";

import { ActiveReservationBanner, ActiveReservationChatsBanner } from "./ReservationBanners";

interface FloatingBannersProps {
  /** How far down they may reach. Those without enough room are left out. */
  room: number;
  /** The same for the chat, which gives way to "Near me": people also find it in the messenger. */
  chatRoom: number;
  /**
   * Hides the banner of the support chat. Once people have opened the chat, they find it in the
   * messenger.
   */
  wasChatOpened: boolean;
  onOpenChat: () => void;
}

/** Banners that lead back to a current booking and to a chat with the support team. */
export function FloatingBanners({
  room,
  chatRoom,
  wasChatOpened,
  onOpenChat,
}: FloatingBannersProps) {
  const { reservation, loading } = useFirstActiveReservation();
  const { conversations, openConversation } = useReservationSupport();
  const conversationId = conversations[0]?.id;
  return (
    <>
      {reservation && !loading && <ActiveReservationBanner reservation={reservation} room={room} />}
      {conversationId && !wasChatOpened && (
        <ActiveReservationChatsBanner
          onPress={() => {
            onOpenChat();
            void openConversation(conversationId);
          }}
          room={chatRoom}
        />
      )}
    </>
  );
}
