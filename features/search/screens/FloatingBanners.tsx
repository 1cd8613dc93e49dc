import { useState } from "react";

import { useFirstActiveReservation } from "@/features/booking";
import { useReservationSupport } from "@/features/reservation";

import { ActiveReservationBanner, ActiveReservationChatsBanner } from "./ReservationBanners";

/** What a customer may want to go on with: a booking, a talk with the support team. */
export function FloatingBanners() {
  const { reservation, loading } = useFirstActiveReservation();
  const { conversations, openConversation } = useReservationSupport();
  const [wasChatOpened, setWasChatOpened] = useState(false);
  const conversationId = conversations[0]?.id;
  return (
    <>
      {reservation && !loading && <ActiveReservationBanner reservation={reservation} />}
      {conversationId && !wasChatOpened && (
        <ActiveReservationChatsBanner
          onPress={() => {
            setWasChatOpened(true);
            void openConversation(conversationId);
          }}
        />
      )}
    </>
  );
}
