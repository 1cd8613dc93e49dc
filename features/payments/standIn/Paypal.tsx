import { Config } from "@tarvik/config/config";
import { Button } from "@tarvik/rn-components/Button";
import { RadioListItem } from "@tarvik/rn-components/RadioList";
import { SlideInActions, SlideInContent } from "@tarvik/rn-components/SlideIn";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useState } from "react";
import { View } from "react-native";

import { CardIcon } from "../CardIcon";
import type { BillingAgreementResult, RequestBillingAgreement } from "../paypal/types";
import { CANCELLED } from "../types";
import { post } from "./sandboxCards";
import { openSheet } from "./Sheets";

const PAYERS = [
  {
    label: "Payer with a phone number",
    details: {
      firstName: "Pat",
      lastName: "Payer",
      email: "pat@example.com",
      phone: "+447700900789",
    },
  },
  {
    label: "Payer without a phone number",
    details: { firstName: "Noa", lastName: "Quiet", email: "noa@example.com" },
  },
  {
    label: "Payer whose email has an account",
    details: { firstName: "Demo", lastName: "Traveller", email: "demo@tarvik.example" },
  },
];

const FAULT = { code: "Failed", message: "PayPal is not available right now." };

interface ApprovalProps {
  merchant: string;
  onAnswer: (answer: (typeof PAYERS)[number] | "fail") => void;
}

function Approval({ merchant, onAnswer }: ApprovalProps) {
  const [payer, setPayer] = useState(PAYERS[0]!);
  return (
    <>
      <SlideInContent style={tw`gap-y-3`}>
        <Paragraph2 style={tw`text-neutral-800`}>
          {`${merchant} may take payments from your account.`}
        </Paragraph2>
        <View role="radiogroup" aria-label="Payer" style={tw`gap-y-2`}>
          {PAYERS.map((each) => (
            <RadioListItem
              key={each.label}
              id={each.details.email}
              label={each.label}
              value={each === payer}
              icon={<CardIcon brand="paypal" />}
              onPress={() => setPayer(each)}
            />
          ))}
        </View>
      </SlideInContent>
      <SlideInActions style={tw`gap-y-3`}>
        <Button onPress={() => onAnswer(payer)}>Agree</Button>
        <Button variant="secondary" onPress={() => onAnswer("fail")}>
          Let it fail
        </Button>
      </SlideInActions>
    </>
  );
}

/** Simulates PayPal's page. The local back end only accepts nonces that it has issued here. */
export const approvePaypal: RequestBillingAgreement = async ({
  displayName,
}): Promise<BillingAgreementResult> => {
  if (!Config.cardService.url) throw new Error("This build has no PayPal.");
  const answer = await openSheet<(typeof PAYERS)[number] | "fail">("Test PayPal", (settle) => (
    <Approval merchant={displayName} onAnswer={settle} />
  ));
  if (!answer) return { error: { code: CANCELLED, message: "PayPal has been closed" } };
  if (answer === "fail") return { error: FAULT };
  const { nonce } = await post<{ nonce: string }>("approve-paypal", {});
  return { payload: { nonce, details: answer.details } };
};
