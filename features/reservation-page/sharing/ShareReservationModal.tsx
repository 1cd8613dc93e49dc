import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { HandOverIllustration } from "@tarvik/rn-components/illustrations/HandOverIllustration";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  visible: boolean;
  isBusy: boolean;
  onPress: () => void;
  onDismiss: () => void;
}

/**
 * Warns that anybody with the link can pick up the bags. Shown to people who come from the share
 * button in a mail.
 */
export function ShareReservationModal({ visible, isBusy, onPress, onDismiss }: Props) {
  const { t } = useTranslation();
  return (
    <ResponsiveSlideIn
      name="ShareReservationModal"
      visible={visible}
      onDismiss={onDismiss}
      title={t("cmp.shareReservationModal.title")}
      content={
        <View style={tw`gap-4`}>
          <HandOverIllustration width={155} height={155} style={tw`self-center`} />
          <Paragraph1>{t("cmp.shareReservationModal.descriptionPart1")}</Paragraph1>
          <Paragraph1>{t("cmp.shareReservationModal.descriptionPart2")}</Paragraph1>
        </View>
      }
      actions={
        <Button loading={isBusy} onPress={onPress}>
          {t("cmp.shareReservationModal.ok")}
        </Button>
      }
    />
  );
}
