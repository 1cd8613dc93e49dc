import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Separator } from "@tarvik/rn-components/Separator";
import { Label2, Paragraph1, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { InfoModal, type ModalProps } from "./InfoModal";

export function CancellationPolicyModal(props: ModalProps) {
  const { t } = useTranslation();
  return (
    <InfoModal
      {...props}
      button={t("screen.locationDetails.cancellationPolicy.done")}
      name="CancellationPolicyModal"
      title={t("cmp.cancellationPolicyModal.title")}
    >
      <Paragraph1 style={tw`text-black`}>
        {t("screen.locationDetails.cancellationPolicy.title")}
      </Paragraph1>
      <View>
        <Row
          description={t("screen.locationDetails.cancellationPolicy.moreThanOneDescription")}
          subtitle={t("screen.locationDetails.cancellationPolicy.moreThanOneSubtitleV2")}
          title={t("screen.locationDetails.cancellationPolicy.moreThanOneTitle")}
        />
        <Separator />
        <Row
          description={t("screen.locationDetails.cancellationPolicy.lessThanOneDescription")}
          subtitle={t("screen.locationDetails.cancellationPolicy.lessThanOneSubtitleV2")}
          title={t("screen.locationDetails.cancellationPolicy.lessThanOneTitle")}
        />
      </View>
    </InfoModal>
  );
}

interface RowProps {
  title: string;
  subtitle: string;
  description: string;
}

function Row({ title, subtitle, description }: RowProps) {
  return (
    <View style={tw`flex-row gap-4 py-4`}>
      <View style={tw`w-32`}>
        <Label2 style={tw`font-bold text-black`}>{title}</Label2>
        <Paragraph2 style={tw`text-neutral-800`}>{subtitle}</Paragraph2>
      </View>
      <Paragraph2 style={tw`flex-1 text-black`}>{description}</Paragraph2>
    </View>
  );
}
