import { useEffect } from "react";
import { ScrollView, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import X from "lucide-react-native/icons/x";

import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { ReferralIllustration } from "@tarvik/rn-components/illustrations/ReferralIllustration";
import { Modal } from "@tarvik/rn-components/Modal";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface ReferralCodeReceivedModalProps {
  coupon: string;
  friend?: string;
  visible: boolean;
  onDismiss: () => void;
}

/** A friend's present. It is in the basket already: this only says so. */
export function ReferralCodeReceivedModal({
  coupon,
  friend,
  visible,
  onDismiss,
}: ReferralCodeReceivedModalProps) {
  const { t } = useTranslation();
  const { top, bottom } = useSafeAreaInsets();
  useEffect(() => {
    if (visible) Analytics.track(InteractionEvents.ReferralCodeReceivedModalDisplayed);
  }, [visible]);

  return (
    <Modal centered name="ReferralCodeReceivedModal" onDismiss={onDismiss} visible={visible}>
      <View
        style={tw`h-full w-full overflow-hidden bg-white lg:h-auto lg:max-h-[90%] lg:max-w-[400px] lg:rounded-2xl`}
      >
        <ScrollView contentContainerStyle={tw`grow`}>
          <View
            style={[tw`h-[340px] items-center justify-center bg-primary-200`, { paddingTop: top }]}
          >
            <ReferralIllustration height={240} width={240} />
          </View>
          <View style={[tw`grow items-center gap-3 p-5`, { paddingBottom: 20 + bottom }]}>
            <Title3 level={1} style={tw`text-center text-black`}>
              {friend
                ? t("cmp.referralCodeReceivedModal.title", { friend })
                : t("cmp.referralCodeReceivedModal.titleEmpty")}
            </Title3>
            <Paragraph1 style={tw`text-center text-neutral-800`}>
              {t("cmp.referralCodeReceivedModal.subtitleV3")}
            </Paragraph1>
            <Paragraph1 style={tw`text-center text-neutral-800`}>
              {t("cmp.referralCodeReceivedModal.instructions")}
            </Paragraph1>
            <Paragraph1 style={tw`text-center text-black`}>
              <Trans
                components={{ bold: <Text style={tw`font-bold`} /> }}
                i18nKey="cmp.referralCodeReceivedModal.coupon"
                values={{ coupon }}
              />
            </Paragraph1>
            <View style={tw`min-h-3 grow`} />
            <Button onPress={onDismiss} viewStyle={tw`self-stretch`}>
              {t("cmp.referralCodeReceivedModal.cta")}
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
