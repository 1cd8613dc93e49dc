import TrafficCone from "lucide-react-native/icons/traffic-cone";
import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

/** Says that only the store can make changes, because the booking is paid there. */
export function ChangeBookingModal({ visible, onDismiss }: Props) {
  const { t } = useTranslation();
  return (
    <ResponsiveSlideIn
      name="CancelBookingModal"
      visible={visible}
      onDismiss={onDismiss}
      headerStyle={tw`shadow-none`}
      content={
        <View style={tw`items-center`}>
          <View
            style={tw`h-[120px] w-[120px] items-center justify-center rounded-full bg-coral-50`}
          >
            <TrafficCone size={64} strokeWidth={1.5} {...tw`text-coral-700`} />
          </View>
          <Title3 style={tw`px-5 py-4 text-center`}>
            {t("screens.bookingDetails.modals.cancelBooking.content.changeBooking")}
          </Title3>
          <Paragraph1 style={tw`text-center text-neutral-800`}>
            {t("screens.bookingDetails.modals.cancelBooking.content.changeBookingMessage")}
          </Paragraph1>
        </View>
      }
      actions={
        <Button onPress={onDismiss}>
          {t("screens.bookingDetails.modals.editBooking.components.content.gotIt")}
        </Button>
      }
    />
  );
}
