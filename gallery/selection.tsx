import { Checkbox } from "@tarvik/rn-components/Checkbox";
import { Chip } from "@tarvik/rn-components/Chip";
import { ChipGroup } from "@tarvik/rn-components/ChipGroup";
import { NumberSelector } from "@tarvik/rn-components/NumberSelector";
import { Radio } from "@tarvik/rn-components/Radio";
import { RadioButton } from "@tarvik/rn-components/RadioButton";
import { FormRadioCardList } from "@tarvik/rn-components/RadioCardList";
import { RadioList } from "@tarvik/rn-components/RadioList";
import { Switch } from "@tarvik/rn-components/Switch";
import { ThumbsSurvey } from "@tarvik/rn-components/ThumbsSurvey";
import { ToggleChipGroup } from "@tarvik/rn-components/ToggleChipGroup";
import { tw } from "@tarvik/theme/tw";
import CreditCard from "lucide-react-native/icons/credit-card";
import Wallet from "lucide-react-native/icons/wallet";
import { useState } from "react";
import { View } from "react-native";

import { Case, Page } from "./_layout";

const sizes = ["Backpack", "Carry-on", "Suitcase", "Odd-sized"].map((label) => ({
  label,
  value: label,
}));

export default function SelectionPage() {
  const [on, setOn] = useState(true);
  const [checked, setChecked] = useState(true);
  const [method, setMethod] = useState("card");
  const [refund, setRefund] = useState("credit");
  const [one, setOne] = useState(["Backpack"]);
  const [many, setMany] = useState(["Backpack", "Suitcase"]);
  const row = tw`flex-row items-center gap-5`;
  return (
    <Page title="Selection controls">
      <Case name="Switch">
        <View style={row}>
          <Switch label="Use credits" active={on} onPress={() => setOn(!on)} />
          <Switch label="Always off" />
        </View>
      </Case>
      <Case name="Checkbox, disabled">
        <View style={row}>
          <Checkbox accessibilityLabel="Offers" value={checked} onValueChange={setChecked} />
          <Checkbox accessibilityLabel="Offers off" />
          <Checkbox accessibilityLabel="Offers disabled" value disabled />
        </View>
      </Case>
      <Case name="Radio, disabled">
        <View style={row}>
          <Radio accessibilityLabel="Chosen" value />
          <Radio accessibilityLabel="Not chosen" />
          <Radio accessibilityLabel="Disabled" value disabled />
        </View>
      </Case>
      <Case name="NumberSelector: 0 to 3, disabled">
        <View style={row}>
          <NumberSelector accessibilityLabel="Bags" min={0} max={3} initialValue={0} />
          <NumberSelector accessibilityLabel="Lockers" initialValue={12} disabled />
        </View>
      </Case>
      <Case name="RadioList">
        <RadioList
          options={[
            { id: "card", label: "Credit or debit card", icon: <CreditCard strokeWidth={1.5} /> },
            { id: "wallet", label: "Wallet", icon: <Wallet strokeWidth={1.5} /> },
          ].map((option) => ({
            ...option,
            value: option.id === method,
            onPress: () => setMethod(option.id),
          }))}
        />
      </Case>
      <Case name="RadioButton">
        <View role="radiogroup" accessibilityLabel="Refund">
          {["credit", "card"].map((id) => (
            <RadioButton
              key={id}
              options={{
                selected: refund === id,
                onChange: () => setRefund(id),
                text: id === "credit" ? "Tarvik credit" : "Back to your card",
                secondaryText: id === "credit" ? "At once" : "In 5 to 10 days",
              }}
            />
          ))}
          <RadioButton options={{ disabled: true, text: "In cash", secondaryText: "Not here" }} />
        </View>
      </Case>
      <Case name="FormRadioCardList">
        <FormRadioCardList
          label="Refund"
          value={refund}
          onChange={setRefund}
          options={[
            { id: "credit", value: "credit", label: "Tarvik credit", description: "At once" },
            { id: "card", value: "card", label: "Your card", description: "In 5 to 10 days" },
          ]}
        />
      </Case>
      <Case name="ChipGroup: one, several">
        <ChipGroup items={sizes} values={one} onSelect={setOne} />
        <View style={tw`h-2`} />
        <ChipGroup items={sizes} values={many} onSelect={setMany} isMultiSelect />
      </Case>
      <Case name="Chip that only shows something">
        <Chip pointerEvents="none">Open until 22:00</Chip>
      </Case>
      <Case name="ToggleChipGroup">
        <ToggleChipGroup
          title="Bag sizes"
          subTitle="Only stores that take them"
          initToggleValue
          chipGroupProps={{ items: sizes, values: many, onSelect: setMany, isMultiSelect: true }}
        />
      </Case>
      <ThumbsSurvey question="Was the store easy to find?" onPressed={() => {}} />
    </Page>
  );
}
