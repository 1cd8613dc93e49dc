import { tw } from "@tarvik/theme/tw";
import Minus from "lucide-react-native/icons/minus";
import Plus from "lucide-react-native/icons/plus";
import { useState, type ComponentType } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { lightImpact } from "./lightImpact";
import { SmallPressable } from "./SmallPressable";
import { Text } from "./Text";

export interface NumberSelectorProps {
  initialValue?: number;
  min?: number;
  max?: number;
  onUpdate?: (value: number) => void;
  onDecrement?: () => void;
  onIncrement?: () => void;
  disabled?: boolean;
  /** What is counted, for screen readers. */
  accessibilityLabel?: string;
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** A style from `tw`. The icon takes its size and colour from this. */
  iconStyle?: object;
  disabledIconStyle?: object;
  buttonStyle?: StyleProp<ViewStyle>;
}

/** A number between a minus and a plus button. */
export function NumberSelector({
  initialValue = 1,
  min = 1,
  max,
  onUpdate,
  onDecrement,
  onIncrement,
  disabled = false,
  accessibilityLabel,
  viewStyle,
  textStyle,
  iconStyle = tw`h-4 w-4 text-primary-700`,
  disabledIconStyle = tw`h-4 w-4 text-neutral-300`,
  buttonStyle,
}: NumberSelectorProps) {
  const [value, setValue] = useState(initialValue);
  const [seed, setSeed] = useState(initialValue);
  if (seed !== initialValue) {
    setSeed(initialValue);
    setValue(initialValue);
  }

  const count = (next: number, report?: () => void) => {
    if (next < min || (max !== undefined && next > max)) return;
    report?.();
    setValue(next);
    onUpdate?.(next);
    lightImpact();
  };

  const button = (
    id: string,
    name: string,
    Icon: ComponentType<any>,
    inert: boolean,
    press: () => void,
  ) => (
    <SmallPressable
      room={8}
      id={id}
      testID={id}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel ? `${accessibilityLabel} ${name}` : name}
      disabled={inert}
      onPress={press}
      style={(state) =>
        buttonStyle ?? [
          tw`rounded-full border border-neutral-300 p-1.5`,
          ((state as { hovered?: boolean }).hovered || state.pressed) && tw`border-primary-700`,
          disabled && tw`bg-neutral-200`,
        ]
      }
    >
      <Icon {...(inert ? disabledIconStyle : iconStyle)} />
    </SmallPressable>
  );

  return (
    <View style={[tw`flex-row items-center`, viewStyle]}>
      {button("number-selector-decrement", "−", Minus, disabled || value === min, () =>
        count(value - 1, onDecrement),
      )}
      <Text
        id="number-selector-value"
        testID="number-selector-value"
        selectable={false}
        accessibilityLiveRegion="polite"
        // The minimum width keeps the buttons in place while the number changes.
        style={[tw`min-w-12 px-4 text-center text-2xl font-bold text-black`, textStyle]}
      >
        {value}
      </Text>
      {button("number-selector-increment", "+", Plus, disabled || value === max, () =>
        count(value + 1, onIncrement),
      )}
    </View>
  );
}
