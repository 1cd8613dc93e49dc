import { ScrollView, View } from "react-native";
import Headset from "lucide-react-native/icons/headset";
import RotateCcw from "lucide-react-native/icons/rotate-ccw";
import ShieldCheck from "lucide-react-native/icons/shield-check";

import {
  partnerAcquiredExceptions,
  useBasketValue,
  useMaybePriceQuote,
  useStorageSpot,
} from "@/features/booking";
import { useTarvikGlobalValues } from "@tarvik/i18n/globalValues";
import { useICUTranslation } from "@tarvik/i18n/icuTranslator";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Panel } from "@tarvik/rn-components/Panel";
import { PanelStep } from "@tarvik/rn-components/PanelStep";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

export function HelpPanel({ visible, onDismiss }: Props) {
  const { t } = useTranslation();
  const step = (
    <PanelStep key="KioskHelpPanel-SingleStep" title={t("kiosk.panels.help.title")}>
      <ScrollView contentContainerStyle={tw`gap-8 p-6`}>
        <IncludedInBooking />
        <Separator />
        <CancellationPolicy />
      </ScrollView>
    </PanelStep>
  );
  return (
    <Panel
      name="KioskHelpPanel"
      visible={visible}
      onDismiss={onDismiss}
      fromDirection="right"
      size="force-large"
      steps={[step]}
    />
  );
}

function IncludedInBooking() {
  const { t } = useICUTranslation();
  const { tarvikShieldProtection: insurancePriceText } = useTarvikGlobalValues();
  const { includedInsurance, includedSupport } = partnerAcquiredExceptions({
    serviceFee: useMaybePriceQuote()?.serviceFee.total ?? 0,
    partnershipInfo: useStorageSpot()?.partnershipInfo,
    reservationSource: useBasketValue().reservationSource,
  });
  const at = "kiosk.panels.help.includedInBooking";
  const rows = [
    includedInsurance && {
      Icon: ShieldCheck,
      text: t(`${at}.protection2`, { insurancePriceText }),
    },
    { Icon: RotateCcw, text: t(`${at}.freeCancellationBeforeDropOff`) },
    includedSupport && { Icon: Headset, text: t(`${at}.customerSupport`) },
  ];
  return (
    <View style={tw`gap-5`}>
      <Title3 level={3} style={tw`max-w-[412px]`}>
        {t(`${at}.title`)}
      </Title3>
      {rows.map(
        (row) =>
          row && (
            <View key={row.text} style={tw`flex-row items-center gap-4`}>
              <row.Icon size={24} {...tw`text-primary`} />
              <Paragraph1 style={tw`shrink`}>{row.text}</Paragraph1>
            </View>
          ),
      )}
    </View>
  );
}

function CancellationPolicy() {
  const { t } = useTranslation();
  const at = "kiosk.panels.help.cancellationPolicy";
  return (
    <View style={tw`gap-5`}>
      <Title3 level={3} style={tw`max-w-[412px]`}>
        {t(`${at}.title`)}
      </Title3>
      <Paragraph1>{t(`${at}.subtitle`)}</Paragraph1>
      <PolicyRow when={t(`${at}.moreThanOneHour`)} refund={t(`${at}.fullRefund`)} />
      <Separator />
      <PolicyRow when={t(`${at}.lessThanOneHour`)} refund={t(`${at}.creditsRefund`)} />
    </View>
  );
}

function PolicyRow({ when, refund }: { when: string; refund: string }) {
  const { t } = useTranslation();
  return (
    <View style={tw`flex-row gap-6`}>
      <View style={tw`w-[136px]`}>
        <Paragraph1 style={tw`font-bold`}>{when}</Paragraph1>
        <Paragraph1>{t("kiosk.panels.help.cancellationPolicy.beforeDropOff")}</Paragraph1>
      </View>
      <Paragraph1 style={tw`shrink`}>{refund}</Paragraph1>
    </View>
  );
}
