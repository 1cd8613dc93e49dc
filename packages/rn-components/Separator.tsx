import { tw } from "@tarvik/theme/tw";
import { View, type StyleProp, type ViewStyle } from "react-native";

export interface SeparatorProps {
  direction?: "horizontal" | "vertical";
  style?: StyleProp<ViewStyle>;
}

export function Separator({ direction = "horizontal", style }: SeparatorProps) {
  const size = direction === "vertical" ? "h-full w-px" : "h-px w-full";
  return <View style={[tw`bg-neutral-200 ${size}`, style]} />;
}
