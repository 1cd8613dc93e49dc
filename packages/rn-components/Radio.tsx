import { tw } from "@tarvik/theme/tw";
import { View, type StyleProp, type ViewStyle } from "react-native";

import { SmallPressable } from "./SmallPressable";

export interface RadioMarkProps {
  value?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

const markStyle = ({ value, disabled, style }: RadioMarkProps) => [
  tw`h-4 w-4 items-center justify-center rounded-full border border-primary`,
  value && !disabled ? tw`bg-primary` : tw`border-neutral-400 bg-white`,
  style,
];

const dot = <View style={tw`h-1.5 w-1.5 rounded-full bg-white`} />;

/** Just the picture of a radio button, for a row that can be pressed as a whole. */
export function RadioMark(props: RadioMarkProps) {
  return <View style={markStyle(props)}>{dot}</View>;
}

export interface RadioProps extends RadioMarkProps {
  onValueChange?: (value: boolean) => void;
  accessibilityLabel?: string;
}

export function Radio({
  value = false,
  disabled = false,
  onValueChange,
  style,
  accessibilityLabel,
}: RadioProps) {
  return (
    <SmallPressable
      room={15}
      role="radio"
      aria-checked={value}
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      onPress={() => onValueChange?.(!value)}
      style={markStyle({ value, disabled, style })}
    >
      {dot}
    </SmallPressable>
  );
}
