import X from "lucide-react-native/icons/x";
import { ScrollView, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { setBasket } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Config } from "@tarvik/config/config";
import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { HandOverIllustration } from "@tarvik/rn-components/illustrations/HandOverIllustration";
import { Modal } from "@tarvik/rn-components/Modal";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

/** After a review: the next booking for less. */
export function BookAgainModal({ visible, onDismiss }: Props) {
  const { t } = useTranslation();
  const { top, bottom } = useSafeAreaInsets();
  const book = () => {
    Analytics.track(InteractionEvents.BookAgainModalBookButtonPressed);
    // The search is open already and reads its route only once; the route follows the basket.
    setBasket({ couponCode: Config.bookAgainCoupon });
    onDismiss();
  };
  return (
    <Modal centered name="BookAgainModal" onDismiss={onDismiss} visible={visible}>
      <View
        style={tw`h-full w-full overflow-hidden bg-primary-200 lg:max-h-[720px] lg:max-w-[400px] lg:rounded-2xl`}
      >
        <ScrollView bounces={false} contentContainerStyle={tw`grow`}>
          <View
            style={[tw`min-h-[260px] grow items-center justify-center`, { paddingTop: top + 40 }]}
          >
            <HandOverIllustration height={240} width={240} />
          </View>
          <View
            style={[
              tw`items-center gap-3 rounded-t-[32px] bg-white px-5 pt-8`,
              { paddingBottom: 20 + bottom },
            ]}
          >
            <Title3 level={1} style={tw`text-center text-black`}>
              {t("cmp.bookAgainModal.title")}
            </Title3>
            <Paragraph1 style={tw`text-center text-black`}>
              <Trans
                components={{ 1: <Text style={tw`font-bold`} /> }}
                i18nKey="cmp.bookAgainModal.promo"
              />
            </Paragraph1>
            <Paragraph1 style={tw`text-center text-neutral-800`}>
              {t("cmp.bookAgainModal.cancellation")}
            </Paragraph1>
            <Button onPress={book} viewStyle={tw`mt-3 self-stretch`}>
              {t("cmp.bookAgainModal.cta")}
            </Button>
          </View>
        </ScrollView>
        <View style={[tw`absolute inset-x-0`, { top }]}>
          <ScreenHeader
            fabIcon={<X />}
            onGoBack={onDismiss}
            size="xs"
            viewStyle={tw`border-b-0 bg-transparent`}
          />
        </View>
      </View>
    </Modal>
  );
}
