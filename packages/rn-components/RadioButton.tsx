import { tw } from "@tarvik/theme/tw";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { SmallPressable } from "./SmallPressable";
import { Text } from "./Text";

export interface RadioButtonProps {
  options: {
    selected?: boolean;
    disabled?: boolean;
    onChange?: () => void;
    text?: string;
    secondaryText?: string;
  };
  customStyles?: {
    container?: StyleProp<ViewStyle>;
    containerSelected?: StyleProp<ViewStyle>;
    containerDefault?: StyleProp<ViewStyle>;
    text?: StyleProp<TextStyle>;
  };
}

/** A radio mark with a text and a smaller one under it. */
export function RadioButton({
  options: { selected = false, disabled = false, onChange, text, secondaryText },
  customStyles = {},
}: RadioButtonProps) {
  const muted = disabled && tw`text-neutral-700`;
  return (
    <SmallPressable
      room={6}
      role="radio"
      aria-checked={selected}
      disabled={disabled}
      onPress={() => onChange?.()}
      style={[
        tw`mb-3 flex-row items-start`,
        customStyles.container,
        selected ? customStyles.containerSelected : customStyles.containerDefault,
      ]}
    >
      <View style={tw`flex-row items-center py-1`}>
        <View
          style={tw`mr-3 flex h-4 w-4 items-center justify-center rounded-full border-2 ${disabled || !selected ? "border-neutral-800" : "border-primary"}`}
        >
          {selected && <View style={tw`h-2 w-2 rounded-full bg-primary`} />}
        </View>
      </View>
      <View style={tw`shrink`}>
        {text ? (
          <Text style={[tw`text-base font-bold text-black`, muted, customStyles.text]}>{text}</Text>
        ) : null}
        {secondaryText ? <Text style={[tw`text-xs`, muted]}>{secondaryText}</Text> : null}
      </View>
    </SmallPressable>
  );
}
