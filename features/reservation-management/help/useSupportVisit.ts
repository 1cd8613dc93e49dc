import { useEffect, useRef, useState } from "react";

import type { HelpReason } from "@/api/helpReason";
import { useReservationSupport } from "@/features/reservation";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Datadog } from "@tarvik/datadog/datadog";
import { Intercom } from "@tarvik/intercom/intercom";
import { useIsHere } from "@tarvik/navigation/useIsHere";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useSupportAwayText } from "@tarvik/rn-app/useSupportAwayText";
import { useToast } from "@tarvik/rn-components/useToast";

/**
 * Opens conversations with the support team. When the customer closes the messenger, the app goes
 * back to the booking.
 */
export function useSupportVisit(reservationId: string) {
  const awayText = useSupportAwayText();
  const toast = useToast();
  const navigation = useMainNavigation();
  const { params } = useRouteParams<{ reservationNonce?: string }>();
  const isHere = useIsHere();
  const support = useReservationSupport(reservationId);
  const [isOpening, setIsOpening] = useState(false);

  const subscription = useRef<{ remove: () => void }>(undefined);
  const stopListening = () => subscription.current?.remove();
  useEffect(() => stopListening, []);

  async function begin(open: () => Promise<boolean>) {
    setIsOpening(true);
    stopListening();
    subscription.current = Intercom.onHide(() => {
      stopListening();
      if (!isHere()) return;
      const { reservationNonce } = params;
      navigation.returnTo(AppRoute.Confirmation, { reservationId, reservationNonce });
    });
    const isOpen = await open();
    if (!isOpen) stopListening();
    setIsOpening(false);
    return isOpen;
  }

  return {
    ...support,
    isOpening,
    startConversation: async (reason: HelpReason) => {
      const isOpen = await begin(() => support.createConversation({ reason }));
      if (isOpen) Analytics.track(InteractionEvents.PressedChatWithSupport, { reason });
    },
    continueConversation: (id: string) =>
      begin(() =>
        support.openConversation(id).then(
          () => true,
          (error: unknown) => {
            void Datadog.addError(error);
            toast.error(awayText);
            return false;
          },
        ),
      ),
  };
}
