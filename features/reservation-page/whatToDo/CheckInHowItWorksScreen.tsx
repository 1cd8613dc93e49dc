import QrCode from "lucide-react-native/icons/qr-code";
import { useState } from "react";

import { isLocker, isManualCICO, isUPSStore, type Reservation } from "@/features/booking";
import {
  ReservationPending,
  ReservationProvider,
  TitledPage,
  useBackToBooking,
  useReservation,
} from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { Button } from "@tarvik/rn-components/Button";
import { FeatureList } from "@tarvik/rn-components/FeatureList";
import { HandOverIllustration } from "@tarvik/rn-components/illustrations/HandOverIllustration";
import { Label1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { CodeSheet } from "../CodeSheet";
import { pickView } from "../pickView";
import { useBackWhenCancelled } from "../useBackWhenCancelled";
import { useSteps } from "./useSteps";

export function CheckInHowItWorksScreen() {
  const { params } = useRouteParams<{ reservationId: string }>();
  return (
    <ReservationProvider reservationId={params.reservationId}>
      <Content />
    </ReservationProvider>
  );
}

function Content() {
  const goBack = useBackToBooking();
  const { reservation } = useReservation();
  useBackWhenCancelled(goBack);
  if (!reservation) return <ReservationPending onGoBack={goBack} />;
  return <HowItWorks reservation={reservation} onGoBack={goBack} />;
}

interface Props {
  reservation: Reservation;
  onGoBack: () => void;
}

function HowItWorks({ reservation, onGoBack }: Props) {
  const { t } = useTranslation();
  const steps = useSteps(reservation);
  const [isCodeShown, setIsCodeShown] = useState(false);
  const isAtLocker = isLocker(reservation.checkInMethod);
  // If the booking isn't confirmed and the bags aren't inside, no store accepts the code.
  const isOfUse = ["active", "bagsInside"].includes(pickView(reservation));
  const hasCode = !isAtLocker && isManualCICO(reservation) && isOfUse;

  return (
    <TitledPage
      title={t("screen.checkInHowItWorks.title")}
      onGoBack={onGoBack}
      actions={
        isAtLocker ? (
          <Button onPress={onGoBack}>{t("screen.checkInHowItWorks.understood")}</Button>
        ) : (
          hasCode && <CodeButton reservation={reservation} onPress={() => setIsCodeShown(true)} />
        )
      }
    >
      <HandOverIllustration width={160} height={160} style={tw`mb-2 self-center`} />
      <FeatureList features={steps} itemStyle={tw`py-5`} separator />
      {isAtLocker && (
        <Label1 style={tw`mt-2`}>
          {t("screen.checkInHowItWorks.lockerSteps.reopenDisclaimer")}
        </Label1>
      )}
      <CodeSheet
        reservation={reservation}
        visible={isCodeShown && hasCode}
        onDismiss={() => setIsCodeShown(false)}
      />
    </TitledPage>
  );
}

function CodeButton({ reservation, onPress }: { reservation: Reservation; onPress: () => void }) {
  const { t } = useTranslation();
  return reservation.store && isUPSStore(reservation.store) ? (
    <Button onPress={onPress}>{t("screen.checkInHowItWorks.ctaUPS")}</Button>
  ) : (
    <Button Icon={QrCode} iconPosition="before" onPress={onPress}>
      {t("screen.checkInHowItWorks.cta")}
    </Button>
  );
}
