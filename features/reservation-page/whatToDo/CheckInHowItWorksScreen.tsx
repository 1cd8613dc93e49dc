import QrCode from "lucide-react-native/icons/qr-code";
import { useState } from "react";
import { ScrollView, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import { isLocker, isManualCICO, isUPSStore, type Reservation } from "@/features/booking";
import {
  ReservationPending,
  ReservationProvider,
  useReservation,
  useBackToBooking,
} from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { Button } from "@tarvik/rn-components/Button";
import { FeatureList } from "@tarvik/rn-components/FeatureList";
import { HandOverIllustration } from "@tarvik/rn-components/illustrations/HandOverIllustration";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { Label1, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { CodeSheet } from "../CodeSheet";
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

  return (
    <SafeAreaView style={tw`w-full flex-1 bg-white`}>
      <ScreenHeader
        size="xs"
        onGoBack={onGoBack}
        center={<Title5 level={1}>{t("screen.checkInHowItWorks.title")}</Title5>}
      />
      <ScrollView style={tw`flex-1`}>
        <View style={tw`w-full max-w-[512px] self-center p-5`}>
          <HandOverIllustration width={160} height={160} style={tw`mb-2 self-center`} />
          <FeatureList features={steps} itemStyle={tw`py-5`} separator />
          {isAtLocker && (
            <Label1 style={tw`mt-2`}>
              {t("screen.checkInHowItWorks.lockerSteps.reopenDisclaimer")}
            </Label1>
          )}
        </View>
      </ScrollView>
      <View style={tw`w-full max-w-[512px] self-center px-5 pb-5 pt-3`}>
        {isAtLocker ? (
          <Button onPress={onGoBack}>{t("screen.checkInHowItWorks.understood")}</Button>
        ) : (
          isManualCICO(reservation) && (
            <CodeButton reservation={reservation} onPress={() => setIsCodeShown(true)} />
          )
        )}
      </View>
      <CodeSheet
        reservation={reservation}
        visible={isCodeShown}
        onDismiss={() => setIsCodeShown(false)}
      />
    </SafeAreaView>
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
