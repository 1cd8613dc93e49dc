import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Modal } from "@tarvik/rn-components/Modal";
import { ModalContent } from "@tarvik/rn-components/ModalContent";
import { Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

export function FeesModal({ visible, onDismiss }: Props) {
  const { t } = useTranslation();
  return (
    <Modal centered name="FeesModal" visible={visible} onDismiss={onDismiss}>
      <ModalContent visible={visible} style={tw`w-[700px]`}>
        <View style={tw`gap-4 px-10 py-10`}>
          <Title2 style={tw`text-center`}>{t("kiosk.modals.fees.header")}</Title2>
          <Paragraph1 style={tw`text-center`}>{t("kiosk.modals.fees.description")}</Paragraph1>
        </View>
        <View style={tw`flex-row justify-end border-t border-neutral-200 p-6`}>
          <Button onPress={onDismiss} viewStyle={tw`h-16 min-w-[200px] items-center`}>
            {t("kiosk.modals.fees.button")}
          </Button>
        </View>
      </ModalContent>
    </Modal>
  );
}
