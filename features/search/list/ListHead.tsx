import { memo } from "react";
import { Pressable, View } from "react-native";
import ChevronDown from "lucide-react-native/icons/chevron-down";
import ChevronUp from "lucide-react-native/icons/chevron-up";

import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

import { StoreCount } from "../filters/StoreCount";
import { LINE_HEIGHT } from "./listStops";

interface ListHeadProps {
  isDown: boolean;
  /** Absent if there is no map under the list. */
  onPress?: () => void;
}

/**
 * The list's upper edge. It tells how many stores there are, and a press lowers or raises the list.
 */
export const ListHead = memo(function ListHead({ isDown, onPress }: ListHeadProps) {
  const Chevron = isDown ? ChevronUp : ChevronDown;
  return (
    <Pressable
      accessibilityRole="button"
      aria-expanded={!isDown}
      disabled={!onPress}
      onPress={onPress}
      style={{ height: LINE_HEIGHT }}
      testID="list-head"
    >
      <View style={tw`mt-2 h-1 w-9 self-center rounded-full ${onPress ? "bg-neutral-300" : ""}`} />
      <View style={tw`flex-1 flex-row items-center gap-2 px-5 pb-1`}>
        <StoreCount isAlone={isDown} style={tw`flex-1`} />
        {onPress && <Chevron color={theme.color("neutral-800")} size={20} />}
      </View>
    </Pressable>
  );
});
