import MessageCircle from "lucide-react-native/icons/message-circle";

import { useStartReservationChatMutation } from "@/api/hooks";
import type { Reservation } from "@/features/booking";
import {
  InteractionItem,
  isBookingChatEnabled,
  useSharedReservation,
} from "@/features/reservation";
import { Analytics } from "@tarvik/analytics/analytics";
import { SharedInteractionEvents } from "@tarvik/analytics/events";
import { Feature } from "@tarvik/config/keys";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { Separator } from "@tarvik/rn-components/Separator";
import { useToast } from "@tarvik/rn-components/useToast";

/** Leads to the chat with the store, where there is one. */
export function MessageStore({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const toast = useToast();
  const navigation = useMainNavigation();
  const isChatOn = useIsFeatureEnabled(Feature.Sendbird);
  const { isSharedReservation } = useSharedReservation();
  const { mutateAsync: startChat, isPending } = useStartReservationChatMutation();
  const { id: reservationId, store } = reservation;

  const isOffered =
    store?.chatEnabled && isChatOn && !isSharedReservation && isBookingChatEnabled(reservation);
  if (!isOffered) return null;

  const openChat = async () => {
    const reply = await startChat({ input: { reservationId } }).catch(() => undefined);
    const channelURL = reply?.startReservationChat?.channelUrl;
    if (!channelURL) {
      toast.error(t("cmp.chatWithPartner.chat.failedToStart"));
      return;
    }
    Analytics.track(SharedInteractionEvents.EnterChat, {
      storeId: store.id,
      storeName: store.name,
      source: "customer",
      screen: "Confirmation",
    });
    navigation.navigate(AppRoute.Chat, { channelURL });
  };
  return (
    <>
      <InteractionItem
        icon={<MessageCircle />}
        content={t("screen.bookingDetails.storeInteractions.messageStore")}
        isBusy={isPending}
        onPress={openChat}
      />
      <Separator />
    </>
  );
}
