import type { StyleProp, TextStyle } from "react-native";

import { Text } from "@tarvik/rn-components/Text";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface OpeningHoursTagProps {
  text?: string;
  extra?: string | null;
  color?: string;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
}

/** "Open now, closes at 6 PM" */
export function OpeningHoursTag({
  text,
  extra,
  color,
  numberOfLines = 1,
  style,
}: OpeningHoursTagProps) {
  if (!text) return null;
  return (
    <Paragraph2 numberOfLines={numberOfLines} style={[{ color }, style]}>
      {text}
      {extra ? <Text style={tw`text-neutral-800`}> {extra}</Text> : null}
    </Paragraph2>
  );
}
