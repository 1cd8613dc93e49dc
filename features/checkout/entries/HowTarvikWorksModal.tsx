import type { ReactNode } from "react";
import { View } from "react-native";

import { StoreCheckInMethod } from "@/api/enums";
import type { ParsedStorageSpot } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { CodeIllustration } from "@tarvik/rn-components/illustrations/CodeIllustration";
import { GeolocationIllustration } from "@tarvik/rn-components/illustrations/GeolocationIllustration";
import { HandOverIllustration } from "@tarvik/rn-components/illustrations/HandOverIllustration";
import { SuccessIllustration } from "@tarvik/rn-components/illustrations/SuccessIllustration";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface HowTarvikWorksModalProps {
  visible: boolean;
  store: Pick<ParsedStorageSpot, "checkInMethod">;
  onDismiss: () => void;
}

const size = { width: 48, height: 48 };

export function HowTarvikWorksModal({ visible, store, onDismiss }: HowTarvikWorksModalProps) {
  const { t } = useTranslation();
  const handOver =
    store.checkInMethod === StoreCheckInMethod.Manual
      ? {
          picture: <CodeIllustration {...size} />,
          title: t("cmp.howTarvikWorksModal.showYourQrCode"),
          text: t("cmp.howTarvikWorksModal.showQrCodeDesc"),
        }
      : {
          picture: <HandOverIllustration {...size} />,
          title: t("cmp.howTarvikWorksModal.showDetails"),
          text: t("cmp.howTarvikWorksModal.showDetailsDesc"),
        };
  return (
    <ResponsiveSlideIn
      actions={<Button onPress={onDismiss}>{t("cmp.howTarvikWorksModal.ok")}</Button>}
      content={
        <>
          <Step
            picture={<SuccessIllustration {...size} />}
            text={t("cmp.howTarvikWorksModal.bookAndPayDesc")}
            title={t("cmp.howTarvikWorksModal.bookAndPay")}
          />
          <Step {...handOver} />
          <Step
            isLast
            picture={<GeolocationIllustration {...size} />}
            text={t("cmp.howTarvikWorksModal.bringLuggageDesc")}
            title={t("cmp.howTarvikWorksModal.enjoyYourDay")}
          />
        </>
      }
      name="InstantBookingHowTarvikWorksModal"
      onDismiss={onDismiss}
      title={t("cmp.howTarvikWorksModal.title")}
      visible={visible}
    />
  );
}

interface StepProps {
  picture: ReactNode;
  title: string;
  text: string;
  isLast?: boolean;
}

function Step({ picture, title, text, isLast = false }: StepProps) {
  return (
    <View style={tw`flex-row gap-4`}>
      <View style={tw`items-center`}>
        {picture}
        {!isLast && <View style={tw`w-px grow bg-neutral-300`} />}
      </View>
      <View style={tw`shrink grow pt-1 ${isLast ? "" : "pb-6"}`}>
        <Paragraph1 style={tw`font-semibold text-black`}>{title}</Paragraph1>
        <Paragraph1 style={tw`text-neutral-800`}>{text}</Paragraph1>
      </View>
    </View>
  );
}
