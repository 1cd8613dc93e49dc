/*
 * Draws a strip across the top of the page that plays the reader's display and lets a person play
 * the guest. While a payment waits, the shared state holds `asked`, and the strip adds the amount
 * and a button for each entry in `CARDS`. A press goes through `present` to the waiting payment's
 * `answer`, which clears `asked`, so the buttons vanish after one press.
 */
import { Pressable, View } from "react-native";

import { formatStripeAmount, toHundredths } from "@tarvik/i18n/currency";
import { Text } from "@tarvik/rn-components/Text";
import { tw } from "@tarvik/theme/tw";

import type { Presented } from "./playedTerminal";
import { present, usePlayedReader } from "./usePlayedReader";

/**
 * An object lets collecting succeed with that card, while "cancelKey" ends it with
 * CANCELED_BY_READER. The names are also the React keys, so keep them unique.
 */
const CARDS: [name: string, presented: Presented][] = [
  ["Hold a card to it", { number: "4242424242424242" }],
  ["Hold a card that is refused", { number: "4000000000000002" }],
  ["Press its cancel key", "cancelKey"],
];

/** The simulated card reader. */
export function ReaderPanel() {
  const { reader, battery, isConnected, asked } = usePlayedReader();
  // "away" wins over `isConnected`, so a battery level such as "80 %" shows only for a connected
  // reader that is here.
  const state = reader === "away" ? "not here" : isConnected ? `${battery} %` : "looking for it";
  return (
    <View
      testID="card-reader"
      pointerEvents="box-none"
      style={tw`absolute inset-x-0 top-0 z-50 items-center`}
    >
      <View style={tw`gap-2 rounded-b-lg bg-neutral-900 px-4 py-2`}>
        <Text style={tw`text-center text-xs text-white`}>
          {reader === "updating" ? "Card reader: updating itself" : `Card reader: ${state}`}
        </Text>
        {asked && (
          <>
            <Text style={tw`text-center text-xl font-bold text-white`}>
              {formatStripeAmount(toHundredths(asked.amount, asked.currency), asked.currency)}
            </Text>
            <View style={tw`flex-row gap-2`}>
              {CARDS.map(([name, presented]) => (
                <Pressable
                  key={name}
                  accessibilityRole="button"
                  onPress={() => present(presented)}
                  style={tw`min-h-11 justify-center rounded-md bg-neutral-800 px-3`}
                >
                  <Text style={tw`text-sm text-white`}>{name}</Text>
                </Pressable>
              ))}
            </View>
          </>
        )}
      </View>
    </View>
  );
}
