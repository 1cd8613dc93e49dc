import ShieldCheck from "lucide-react-native/icons/shield-check";
import Zap from "lucide-react-native/icons/zap";
import type { ReactNode } from "react";
import { useRef, useState } from "react";
import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import {
  ReservationManagementProvider,
  ReservationProvider,
  useBackToBooking,
  useReservation,
} from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { withIconLook } from "@tarvik/rn-components/iconElement";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { useIsLowWindow } from "@tarvik/rn-components/useIsLowWindow";
import { tw } from "@tarvik/theme/tw";

import type { PictureFile } from "../pickImage";
import { TakePictureScreen } from "../TakePictureScreen";
import { useSaveBagPicture } from "./useSaveBagPicture";

export function BagPictureCameraScreen() {
  const { params } = useRouteParams<{ reservationId: string }>();
  const goBack = useBackToBooking();
  return (
    <ReservationProvider reservationId={params.reservationId}>
      <ReservationManagementProvider requireAuth onGoBack={goBack}>
        <LoadedBooking goBack={goBack} />
      </ReservationManagementProvider>
    </ReservationProvider>
  );
}

function LoadedBooking({ goBack }: { goBack: () => void }) {
  const { reservation } = useReservation();
  return reservation ? <BagCamera {...{ reservation, goBack }} /> : null;
}

function BagCamera({ reservation, goBack }: { reservation: Reservation; goBack: () => void }) {
  const { t } = useTranslation();
  const isFocused = useIsScreenFocused();
  const isLow = useIsLowWindow();
  const save = useSaveBagPicture(reservation).mutateAsync;
  const [hasSaved, setHasSaved] = useState(false);
  const latest = useRef<PictureFile>(undefined);

  async function savePicture(picture: PictureFile) {
    latest.current = picture;
    // Show the picture as saved while it is still being uploaded, so that nobody has to wait at the
    // counter.
    setHasSaved(true);
    try {
      await save(picture);
    } catch (error) {
      if (latest.current === picture) setHasSaved(false);
      throw error;
    }
  }
  function reset() {
    latest.current = undefined;
    setHasSaved(false);
  }

  return (
    <TakePictureScreen
      title={t("screen.bagPictureCamera.title")}
      descriptions={!isLow && <Descriptions />}
      instructions={t("screen.bagPictureCamera.instructionsV2")}
      isAsync
      isSaving={false}
      {...{ isFocused, hasSaved, savePicture }}
      onReset={reset}
      onGoBack={goBack}
      onPressDone={goBack}
    />
  );
}

function Descriptions() {
  const { t } = useTranslation();
  return (
    <View style={tw`mt-2 gap-1`}>
      <Description icon={<ShieldCheck />} text={t("screen.bagPictureCamera.protectionV2")} />
      <Description icon={<Zap />} text={t("screen.bagPictureCamera.fasterCICOv3")} />
    </View>
  );
}

function Description({ icon, text }: { icon: ReactNode; text: string }) {
  return (
    <View style={tw`flex-row gap-2`}>
      <View aria-hidden style={tw`pt-0.5`}>
        {withIconLook(icon, tw`h-4 w-4 text-primary-700`)}
      </View>
      <Paragraph2 style={tw`shrink text-neutral-800`}>{text}</Paragraph2>
    </View>
  );
}
