import type { ComponentType } from "react";
import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import type { TextKey } from "@tarvik/i18n/textKeys";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { CancellationIllustration } from "@tarvik/rn-components/illustrations/CancellationIllustration";
import { ErrorIllustration } from "@tarvik/rn-components/illustrations/ErrorIllustration";
import { SuccessIllustration } from "@tarvik/rn-components/illustrations/SuccessIllustration";
import { LogoAnimation } from "@tarvik/rn-components/LogoAnimation";
import { Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface StatusView {
  title: TextKey;
  text?: TextKey;
  Illustration: ComponentType<{ width: number; height: number }>;
}

const Waiting = ({ width }: { width: number }) => <LogoAnimation size={width * 0.6} />;

const failed: StatusView = {
  title: "screen.confirmation.bookingError",
  text: "cmp.failedOverlay.notBooked",
  Illustration: ErrorIllustration,
};

const views: Record<string, StatusView> = {
  CONFIRMED: {
    title: "cmp.reservationSummary.header.defaultTitle",
    text: "cmp.reservationSummary.header.defaultSubtitle",
    Illustration: SuccessIllustration,
  },
  PROCESSING: {
    title: "screen.confirmation.bookingProcessing2",
    text: "screen.confirmation.keepsItself",
    Illustration: Waiting,
  },
  CANCELLED: {
    title: "screen.confirmation.bookingCancelled",
    Illustration: CancellationIllustration,
  },
  CANCELLATION_REQUESTED: {
    title: "screen.confirmation.cancellationProcessing",
    text: "screen.confirmation.cancellationProcessingInstructions",
    Illustration: CancellationIllustration,
  },
  NO_SHOW: {
    title: "screen.confirmation.bookingCancelled",
    text: "screen.confirmation.noShowInstructions2",
    Illustration: CancellationIllustration,
  },
};

/** How the booking stands, in words that also tell about the money. */
export function ReservationStatus({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { title, text, Illustration } = views[reservation.status ?? "PROCESSING"] ?? failed;
  return (
    <View accessibilityLiveRegion="polite" style={tw`items-center`}>
      <Illustration width={112} height={112} />
      <Title2 level={1} style={tw`mt-4 text-center`}>
        {t(title)}
      </Title2>
      {text && <Paragraph1 style={tw`mt-2 text-center text-neutral-800`}>{t(text)}</Paragraph1>}
    </View>
  );
}
