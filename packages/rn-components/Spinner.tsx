import { tw } from "@tarvik/theme/tw";
import { ActivityIndicator, View, type ColorValue } from "react-native";

/** The spinner inside a busy control, which itself tells screen readers that it is busy. */
export function Spinner({ color }: { color?: ColorValue }) {
  return (
    <View aria-hidden style={tw`justify-center`}>
      <ActivityIndicator size="small" color={color} />
    </View>
  );
}
