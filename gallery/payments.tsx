/*
 * Tries out the payment parts: card entry, wallet buttons and brand icons. The page wraps them in
 * PaymentKitProvider and writes a sample charge to the charge store. CardEntry and Wallet each
 * call usePayment and print the outcome as text below their buttons, so failures can be read on
 * the page.
 */
import { Config } from "@tarvik/config/config";
import { Button } from "@tarvik/rn-components/Button";
import { Caption, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useEffect, useState } from "react";
import { View } from "react-native";

import {
  CardBrands,
  CardForm,
  type CardFormState,
  CardIcon,
  PaymentKitProvider,
  PaymentMethodButton,
  StripePaymentRequestButton,
  useChargeStore,
  usePayment,
} from "@/features/payments";

import { Case, Page } from "./_layout";

/**
 * The first two groups follow CardBrands, so a new brand turns up there by itself. The borderless
 * icons and the method rows are listed by hand and have to be extended separately.
 */
function Icons() {
  return (
    <>
      <Case name="brands">
        <View style={tw`flex-row flex-wrap gap-4`}>
          {Object.values(CardBrands).map((brand) => (
            <View key={brand} style={tw`w-[72px] items-center`}>
              <CardIcon brand={brand} width={54} height={36} />
              <Caption numberOfLines={1}>{brand}</Caption>
            </View>
          ))}
        </View>
      </Case>
      <Case name="at 30 and 24 units, then without border">
        <View style={tw`flex-row flex-wrap items-center gap-2`}>
          {Object.values(CardBrands).map((brand) => (
            <CardIcon key={brand} brand={brand} />
          ))}
        </View>
        <View style={tw`flex-row items-center gap-3`}>
          {["mastercard", "maestro", "applePay", "visa", "googlePay", "jcb"].map((brand) => (
            <CardIcon key={brand} brand={brand} variant="noBorder" />
          ))}
        </View>
      </Case>
      <Case name="method rows">
        <PaymentMethodButton brand="visa" last4="4242" onPress={() => {}} />
        <PaymentMethodButton brand="paypal" last4={null} />
        <PaymentMethodButton brand="directPayment" last4={null} />
      </Case>
    </>
  );
}

/**
 * The button stays disabled until CardForm has reported a state in which both the card and the
 * holder's name are valid. Before the first report state is undefined, which the optional chaining
 * counts as not valid.
 */
function CardEntry() {
  const [state, setState] = useState<CardFormState>();
  const { confirmCardSetup } = usePayment();
  const [answer, setAnswer] = useState("");
  return (
    <Case name="card form">
      <CardForm initialCardHolderName="Mila Okafor" autoFocus={false} onChange={setState} />
      <Button
        disabled={!state?.isCardValid || !state.isCardHolderNameValid}
        onPress={async () => {
          const result = await confirmCardSetup("no-such-set-up");
          // No result counts as success and shows "Saved". A result is expected to carry an error,
          // whose message is shown instead.
          setAnswer(result?.error.message ?? "Saved");
        }}
      >
        Add credit card
      </Button>
      <Paragraph2>{answer}</Paragraph2>
    </Case>
  );
}

/**
 * Approval and error write to the same answer, so the latest one replaces the one before. The
 * payment is printed as JSON to make its current content visible.
 */
function Wallet() {
  const { payment } = usePayment();
  const [answer, setAnswer] = useState("");
  return (
    <Case name="wallet">
      <StripePaymentRequestButton
        onPress={({ shippingContact }) => setAnswer(`Approved by ${shippingContact.email}`)}
        onError={(error) => setAnswer(error.message)}
      />
      <StripePaymentRequestButton disabled />
      <Paragraph2>{answer}</Paragraph2>
      <Caption>{JSON.stringify(payment)}</Caption>
    </Case>
  );
}

export default function PaymentsPage() {
  const setCharge = useChargeStore.useSetCharge();
  // Runs after the first render, so the sections are rendered once before this charge is in the
  // store.
  useEffect(() => {
    setCharge({ label: "Tarvik Luggage Storage", amount: 1250, currency: "EUR" });
  }, [setCharge]);
  // The sections are components of their own because usePayment has to be called below this
  // provider; PaymentsPage, which renders it, is above.
  return (
    <PaymentKitProvider {...Config.payment}>
      <Page title="Payments">
        <CardEntry />
        <Wallet />
        <Icons />
      </Page>
    </PaymentKitProvider>
  );
}
