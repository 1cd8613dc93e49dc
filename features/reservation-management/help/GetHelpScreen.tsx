import ArrowLeft from "lucide-react-native/icons/arrow-left";
import { Fragment, useEffect, useRef, useState } from "react";
import { ScrollView, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import { HelpReason } from "@/api/helpReason";
import type { RefundReason } from "@/api/enums";
import { howToCancel, howToEdit, type Reservation } from "@/features/booking";
import {
  ReservationManagementProvider,
  ReservationProvider,
  useBackToBooking,
  useReservation,
} from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Intercom } from "@tarvik/intercom/intercom";
import { useIsHere } from "@tarvik/navigation/useIsHere";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { FAB } from "@tarvik/rn-components/FAB";
import { Separator } from "@tarvik/rn-components/Separator";
import { Title2 } from "@tarvik/rn-components/typography";
import { useControlLabels } from "@tarvik/rn-components/useControlLabels";
import { tw } from "@tarvik/theme/tw";
import { isInEnum } from "@tarvik/utils/isInEnum";

import { EditBookingModal } from "../edit/lazyEditBookingModal";
import { useSuggestedStores } from "../rebook/useSuggestedStores";
import { HelpItem } from "./HelpItem";
import { useHelpItems } from "./useHelpItems";
import { useSupportVisit } from "./useSupportVisit";

/** So long may the search for other stores hold up who needs help. */
const PATIENCE_MS = 3000;

/** Turns what went wrong with a booking into another store, more time, or a talk. */
export function GetHelpScreen() {
  const { params } = useRouteParams<{ reservationId: string }>();
  const goBack = useBackToBooking();
  return (
    <ReservationProvider reservationId={params.reservationId}>
      <ReservationManagementProvider requireAuth onGoBack={goBack}>
        <SafeAreaView style={tw`w-full flex-1 bg-white`}>
          <View style={tw`w-full max-w-[512px] flex-1 self-center`}>
            <LoadedBooking goBack={goBack} />
          </View>
        </SafeAreaView>
      </ReservationManagementProvider>
    </ReservationProvider>
  );
}

function LoadedBooking({ goBack }: { goBack: () => void }) {
  const { reservation } = useReservation();
  return reservation ? <GetHelp {...{ reservation, goBack }} /> : <ScreenLoader />;
}

function GetHelp({ reservation, goBack }: { reservation: Reservation; goBack: () => void }) {
  const { id: reservationId } = reservation;
  const { t } = useTranslation();
  const labels = useControlLabels();
  const navigation = useMainNavigation();
  const { refetch } = useReservation();
  const isHere = useIsHere();
  const support = useSupportVisit(reservationId);
  const { startConversation, isOpening } = support;
  // A cancelled booking's money can go on to another store, too.
  const canMove = howToCancel(reservation) === "cancel" || reservation.status === "CANCELLED";
  const { settle } = useSuggestedStores({ reservation, enabled: canMove });
  const [pressed, setPressed] = useState<HelpReason>();
  const [isEditing, setIsEditing] = useState(false);
  const isArriving = useArrival(support, pressed !== undefined || isEditing);

  async function rebook(reason: HelpReason, cancellationReason: RefundReason | undefined) {
    // Who talks with the team already goes on talking.
    const isTalking = support.conversations.length > 0;
    const stores = canMove && !isTalking ? await settle(PATIENCE_MS) : [];
    if (!isHere()) return;
    if (stores.length === 0) return startConversation(reason);
    if (Intercom.open) void Intercom.hideIntercom();
    navigation.navigate(AppRoute.RebookAtOtherStore, {
      reservationId,
      alternative: "intercom",
      contactReason: reason,
      reason: cancellationReason,
    });
  }

  async function run(reason: HelpReason, action: () => Promise<unknown>) {
    setPressed(reason);
    await action();
    setPressed(undefined);
  }

  const items = useHelpItems({
    reservation,
    rebookingAction: ({ reason, cancellationReason }) =>
      void run(reason, () => rebook(reason, cancellationReason)),
    createConversation: ({ reason }) => void run(reason, () => startConversation(reason)),
    editBooking: ({ reason }) => {
      if (["none", "support"].includes(howToEdit(reservation))) {
        void run(reason, () => startConversation(reason));
      } else setIsEditing(true);
    },
  });

  const isBusy = pressed !== undefined || isOpening;
  return (
    <>
      <ScrollView style={tw`flex-1`} contentContainerStyle={tw`grow pb-5 pt-4`}>
        <FAB accessibilityLabel={labels.back} onPress={goBack} viewStyle={tw`ml-5 self-start`}>
          <ArrowLeft />
        </FAB>
        {isArriving ? (
          <ScreenLoader />
        ) : (
          <>
            <Title2 level={1} style={tw`mx-5 mb-5 mt-5`}>
              {t("screen.getHelp.howCanWeHelp")}
            </Title2>
            <Separator />
            {items.map(({ key, label, onPress }) => (
              <Fragment key={key}>
                <HelpItem
                  label={label}
                  onPress={onPress}
                  isBusy={pressed === key}
                  disabled={isBusy}
                />
                <Separator />
              </Fragment>
            ))}
          </>
        )}
      </ScrollView>
      <EditBookingModal
        visible={isEditing}
        reservation={reservation}
        onDismiss={() => {
          setIsEditing(false);
          void refetch();
        }}
        onPressReduceBags={() => {
          setIsEditing(false);
          void startConversation(HelpReason.CANT_UPDATE_BAGS);
        }}
      />
    </>
  );
}

/**
 * Who comes with a reason, or has a conversation already, goes straight to it: once, and not any
 * more when something on the list was pressed meanwhile.
 */
function useArrival(support: ReturnType<typeof useSupportVisit>, hasPressed: boolean) {
  const { params } = useRouteParams<{ reason?: string }>();
  const { reason } = params;
  const { conversations, isFetchingConversations, startConversation, continueConversation } =
    support;
  const linked = isInEnum(HelpReason, reason) ? reason : undefined;
  const [isArriving, setIsArriving] = useState(linked !== undefined);
  const hasArrived = useRef(false);

  useEffect(() => {
    if (hasArrived.current || (!linked && isFetchingConversations)) return;
    hasArrived.current = true;
    if (linked) {
      void startConversation(linked).then(() => setIsArriving(false));
    } else if (conversations.length > 0 && !hasPressed) {
      const [first] = conversations;
      const wanted = conversations.find((conversation) => conversation.reason === reason) ?? first;
      if (wanted?.id) void continueConversation(wanted.id);
    }
  });
  return isArriving;
}
