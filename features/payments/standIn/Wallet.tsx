import { formatCurrency } from "@tarvik/i18n/currency";
import { Button } from "@tarvik/rn-components/Button";
import { FormInput } from "@tarvik/rn-components/FormInput";
import { RadioListItem } from "@tarvik/rn-components/RadioList";
import { SlideInActions, SlideInContent } from "@tarvik/rn-components/SlideIn";
import { Label1, Paragraph2, Title4 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useState } from "react";
import { Pressable, ScrollView, useWindowDimensions, View } from "react-native";

import { CardIcon } from "../CardIcon";
import {
  CANCELLED,
  type PaymentMethodResult,
  type ServicePaymentMethod,
  type WalletButtonProps,
  type WalletRequest,
} from "../types";
import { openSheet } from "./Sheets";

const CARDS = [
  { id: "pm_card_visa", label: "Card that pays" },
  { id: "pm_card_chargeDeclined", label: "Card that is declined" },
  { id: "pm_card_authenticationRequired", label: "Card whose bank asks" },
];

/**
 * The height of the header and the button, which stay visible even if the phone is turned sideways.
 */
const HEADER_AND_BUTTON = 160;

interface WalletContentProps {
  request: WalletRequest;
  onApprove: (paymentMethod: ServicePaymentMethod) => void;
}

function WalletContent({ request, onApprove }: WalletContentProps) {
  const [card, setCard] = useState("pm_card_visa");
  const [name, setName] = useState("Robin Example");
  const [email, setEmail] = useState("robin@tarvik.example");
  const { height } = useWindowDimensions();
  const price = formatCurrency(Number(request.amountText), request.currency);
  const phone = "+447700900456";
  return (
    <>
      <ScrollView style={{ maxHeight: height - HEADER_AND_BUTTON }}>
        <SlideInContent style={tw`gap-y-3`}>
          <View style={tw`flex-row items-baseline justify-between`}>
            <Paragraph2 style={tw`text-neutral-800`}>{request.merchantName}</Paragraph2>
            <Title4 level={3}>{price}</Title4>
          </View>
          <View role="radiogroup" aria-label="Card" style={tw`gap-y-2`}>
            {CARDS.map(({ id, label }) => (
              <RadioListItem
                key={id}
                id={id}
                label={label}
                value={id === card}
                icon={<CardIcon brand="visa" />}
                onPress={() => setCard(id)}
              />
            ))}
          </View>
          <FormInput label="Name" value={name} onChangeText={setName} autoComplete="name" />
          <FormInput
            label="E-mail"
            value={email}
            onChangeText={setEmail}
            autoComplete="email"
            keyboardType="email-address"
            autoCapitalize="none"
          />
        </SlideInContent>
      </ScrollView>
      <SlideInActions>
        <Button
          disabled={!name.trim() || !email.includes("@")}
          onPress={() => onApprove({ id: card, billingDetails: { name, email, phone } })}
        >
          {`Pay ${price}`}
        </Button>
      </SlideInActions>
    </>
  );
}

export async function payWithWallet(request: WalletRequest): Promise<PaymentMethodResult> {
  const paymentMethod = await openSheet<ServicePaymentMethod>("Test wallet", (answer) => (
    <WalletContent request={request} onApprove={answer} />
  ));
  return paymentMethod
    ? { paymentMethod }
    : { error: { code: CANCELLED, message: "The payment has been cancelled" } };
}

export function WalletButton({ isSetUp, onPress }: WalletButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={isSetUp ? "Set up Google Pay" : "Google Pay"}
      onPress={onPress}
      style={({ pressed }) =>
        tw`h-12 w-full flex-row items-center justify-center rounded-full border border-neutral-700 ${pressed ? "bg-neutral-200" : "bg-white"}`
      }
    >
      {isSetUp ? <Label1 style={tw`mr-2 text-black`}>Set up</Label1> : null}
      <CardIcon brand="googlePay" variant="noBorder" width={56} height={28} />
    </Pressable>
  );
}
