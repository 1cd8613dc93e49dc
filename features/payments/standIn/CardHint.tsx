import { Caption } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { Pressable, View } from "react-native";

import { useCardEntry } from "./cardEntry";
import { formatCardNumber } from "./cardRules";

const CARDS = [
  ["4242424242424242", "pays"],
  ["4000000000000341", "has no money"],
  ["4000002500003155", "asks your bank"],
] as const;

/** Test cards for the local card service. A press fills one in. */
export function CardHint() {
  return (
    <View style={tw`mt-2`}>
      <Caption style={tw`text-neutral-800`}>Test cards, press to fill in:</Caption>
      {CARDS.map(([number, outcome]) => (
        <Pressable
          key={number}
          accessibilityRole="button"
          style={tw`min-h-7 justify-center`}
          onPress={() =>
            useCardEntry.setState({
              number: formatCardNumber(number),
              expiry: `12/${(new Date().getFullYear() + 3) % 100}`,
              code: "123",
            })
          }
        >
          <Caption style={tw`text-primary`}>
            {formatCardNumber(number)} {outcome}
          </Caption>
        </Pressable>
      ))}
    </View>
  );
}
