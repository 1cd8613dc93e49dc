import Headset from "lucide-react-native/icons/headset";
import type { ComponentType } from "react";
import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import {
  BookingColumn,
  ConfirmationScreenCard,
  InteractionItem,
  useReservationManagement,
  useReservationSupport,
} from "@/features/reservation";
import type { TextKey } from "@tarvik/i18n/textKeys";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { CancellationIllustration } from "@tarvik/rn-components/illustrations/CancellationIllustration";
import { ErrorIllustration } from "@tarvik/rn-components/illustrations/ErrorIllustration";
import { LogoAnimation } from "@tarvik/rn-components/LogoAnimation";
import { Label1, Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import type { View as PageView } from "./pickView";

export type UnconfirmedView = Exclude<PageView, "none" | "completed" | "active">;

const Waiting = ({ width }: { width: number }) => <LogoAnimation size={width * 0.6} />;

const looks: Record<
  UnconfirmedView,
  { title: TextKey; text: TextKey; Illustration: ComponentType<{ width: number; height: number }> }
> = {
  processing: {
    title: "screen.confirmation.bookingProcessing2",
    text: "screen.confirmation.keepsItself",
    Illustration: Waiting,
  },
  cancellationRequested: {
    title: "screen.confirmation.cancellationProcessing",
    text: "screen.confirmation.cancellationProcessingInstructions",
    Illustration: CancellationIllustration,
  },
  noShow: {
    title: "screen.confirmation.bookingCancelled",
    text: "screen.confirmation.noShowInstructions2",
    Illustration: CancellationIllustration,
  },
  failed: {
    title: "screen.confirmation.bookingError",
    text: "cmp.failedOverlay.notBooked",
    Illustration: ErrorIllustration,
  },
};

interface Props {
  reservation: Reservation;
  view: UnconfirmedView;
  onBack: () => void;
}

/** How a booking stands that gives no right to leave bags anywhere. */
export function UnconfirmedReservation({ reservation, view, onBack }: Props) {
  const { t } = useTranslation();
  const { isReservationOwner } = useReservationManagement();
  const { title, text, Illustration } = looks[view];
  return (
    <BookingColumn onGoBack={onBack}>
      <View accessibilityLiveRegion="polite" style={tw`mt-6 items-center`}>
        <Illustration width={112} height={112} />
        <Title2 level={1} style={tw`mt-4 text-center`}>
          {t(title)}
        </Title2>
        <Paragraph1 style={tw`mt-2 text-center text-neutral-800`}>{t(text)}</Paragraph1>
        {reservation.reservationCode ? (
          <View style={tw`mt-6 flex-row flex-wrap justify-center gap-x-1.5`}>
            <Paragraph1>{t("screen.confirmation.yourBookingCodeIs")}</Paragraph1>
            <Label1 selectable>{reservation.reservationCode}</Label1>
          </View>
        ) : null}
      </View>
      {isReservationOwner && <SupportCard reservationId={reservation.id} />}
    </BookingColumn>
  );
}

function SupportCard({ reservationId }: { reservationId: string }) {
  const { t } = useTranslation();
  const { createConversation, isCreatingConversation } = useReservationSupport(reservationId);
  return (
    <ConfirmationScreenCard style={tw`mt-8 py-0`}>
      <InteractionItem
        icon={<Headset />}
        content={t("cmp.bookingConfirmation.reachOutToSupport")}
        isBusy={isCreatingConversation}
        onPress={() => void createConversation()}
      />
    </ConfirmationScreenCard>
  );
}
