import { type ReactNode, useState } from "react";
import { Pressable, View } from "react-native";

import { formatShortStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { chosenState } from "@tarvik/rn-components/chosenState";
import { Label2, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { getTipAmounts } from "../tips";
import { TipSelectorCustomAmountSlideIn } from "./TipSelectorCustomAmountSlideIn";

interface Props {
  /** The price that percentages are taken of. Like all amounts here, it is in hundredths. */
  baseAmount: number;
  currency: string;
  amount: number | undefined;
  /** A tip is being sent, so no other can be chosen. */
  locked: boolean;
  setAmount: (amount: number | undefined) => void;
  onSubmitCustomTip: (amount: number) => void;
}

export function TipSelector(props: Props) {
  const { baseAmount, currency, amount, locked, setAmount, onSubmitCustomTip } = props;
  const { t } = useTranslation("rn-app");
  const [isCustomShown, setIsCustomShown] = useState(false);
  const amounts = getTipAmounts(currency, baseAmount);

  return (
    <View style={tw`w-full items-center`}>
      <Paragraph2 style={tw`text-center`}>{t("cmp.tipSelector.text")}</Paragraph2>
      <View style={tw`mt-4 flex-row flex-wrap justify-center gap-3`}>
        {amounts.map((each) => (
          <TipSelectorButton
            key={each}
            disabled={locked}
            selected={each === amount}
            onPress={() => setAmount(each === amount ? undefined : each)}
          >
            {formatShortStripeAmount(each, currency)}
          </TipSelectorButton>
        ))}
      </View>
      <View style={tw`mt-3`}>
        <TipSelectorButton
          disabled={locked}
          onPress={() => {
            setAmount(undefined);
            setIsCustomShown(true);
          }}
        >
          {t("cmp.tippingSelector.custom")}
        </TipSelectorButton>
      </View>
      <TipSelectorCustomAmountSlideIn
        currency={currency}
        isVisible={isCustomShown}
        onClose={() => setIsCustomShown(false)}
        onSubmit={(custom) => {
          setIsCustomShown(false);
          onSubmitCustomTip(custom);
        }}
        readyAmounts={amounts}
      />
    </View>
  );
}

interface ButtonProps {
  selected?: boolean;
  disabled: boolean;
  onPress: () => void;
  children: ReactNode;
}

function TipSelectorButton({ selected, disabled, onPress, children }: ButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...chosenState(selected)}
      disabled={disabled}
      onPress={onPress}
      style={[
        tw`min-h-11 min-w-[60px] items-center justify-center rounded-full border px-4`,
        selected ? tw`border-primary bg-primary-100` : tw`border-neutral-300`,
        disabled && tw`opacity-50`,
      ]}
    >
      <Label2 selectable={false} style={selected && tw`text-primary-700`}>
        {children}
      </Label2>
    </Pressable>
  );
}
