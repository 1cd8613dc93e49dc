import type { CountryEntry } from "@tarvik/i18n/countries";
import { tw } from "@tarvik/theme/tw";
import { Pressable } from "react-native";

import { rowRipple } from "../Picker/PickerRow";
import type { PickerRowProps } from "../Picker/pickerTypes";
import { Text } from "../Text";
import { Label2 } from "../typography";

export function renderCountryItem({
  item,
  isSelected,
  itemPress,
  mode,
}: PickerRowProps<CountryEntry>) {
  const color = isSelected && tw`text-primary`;
  return (
    <Pressable
      role="option"
      aria-selected={isSelected}
      android_ripple={rowRipple}
      onPress={() => itemPress(item)}
      style={(state) => [
        tw`flex-row items-center justify-between ${mode === "dropdown" ? "h-12 px-4" : "h-14 px-5"}`,
        (state.pressed || (state as { hovered?: boolean }).hovered) && tw`bg-neutral-100`,
      ]}
    >
      <Text aria-hidden style={tw`text-lg`}>
        {item.value.emoji}
      </Text>
      <Label2 numberOfLines={1} style={[tw`flex-1 pl-4`, color]}>
        {item.label}
      </Label2>
      <Label2 numberOfLines={1} style={[tw`pl-4 text-neutral-900`, color]}>
        +{item.value.phone}
      </Label2>
    </Pressable>
  );
}
