import { View } from "react-native";

import { CardIcon, PaymentMethods } from "@/features/payments";
import { Analytics } from "@tarvik/analytics/analytics";
import { KioskEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { RadioListItem } from "@tarvik/rn-components/RadioList";
import { tw } from "@tarvik/theme/tw";

import type { KioskPayment } from "../visit/bookingArguments";

interface Props {
  supportedPaymentMethods: Record<KioskPayment, boolean>;
  preferredPaymentMethodType: KioskPayment | undefined;
  setPreferredPaymentMethodType: (type: KioskPayment) => void;
}

/** Lets the guest choose between card and cash, if the tablet and the store accept both. */
export function ChoosePaymentMethodFormOptions({
  supportedPaymentMethods,
  preferredPaymentMethodType: preferred,
  setPreferredPaymentMethodType,
}: Props) {
  const { t } = useTranslation();
  const at = "kiosk.steps.summary.paymentBreakdown.choosePaymentMethodForm";
  const options: { id: KioskPayment; label: string }[] = [
    { id: PaymentMethods.Reader, label: t(`${at}.reader`) },
    { id: PaymentMethods.DirectPayment, label: t(`${at}.cash`) },
  ];
  const choose = (id: KioskPayment) => {
    Analytics.track(KioskEvents.KioskChangedPreferedPayment, { method: id, prevMethod: preferred });
    setPreferredPaymentMethodType(id);
  };
  return (
    <View role="radiogroup" style={tw`flex-row gap-4`}>
      {options
        .filter(({ id }) => supportedPaymentMethods[id])
        .map(({ id, label }) => (
          <RadioListItem
            key={id}
            id={id}
            label={label}
            value={preferred === id}
            icon={<CardIcon brand={id} />}
            onPress={() => choose(id)}
            style={tw`min-h-[72px] w-1/2 shrink`}
          />
        ))}
    </View>
  );
}
