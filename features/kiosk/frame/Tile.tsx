import { Pressable, type StyleProp, type ViewStyle } from "react-native";

import { chosenState } from "@tarvik/rn-components/chosenState";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  tileConfig: { text: string; description?: string; onPressTile: () => void };
  selected?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A large button with an answer, next to a few others. */
export function Tile({ tileConfig, selected, style }: Props) {
  const { text, description, onPressTile } = tileConfig;
  return (
    <Pressable
      accessibilityRole="button"
      {...chosenState(selected)}
      onPress={onPressTile}
      style={({ pressed }) => [
        tw`min-w-[280px] flex-1 gap-2 rounded-xl border p-6`,
        selected || pressed ? tw`border-primary bg-primary-100` : tw`border-neutral-400 bg-white`,
        style,
      ]}
    >
      <Text style={tw`text-2xl font-bold text-black`}>{text}</Text>
      {description ? <Paragraph1 style={tw`text-neutral-800`}>{description}</Paragraph1> : null}
    </Pressable>
  );
}
