import { tw } from "@tarvik/theme/tw";
import Check from "lucide-react-native/icons/check";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { SmallPressable } from "./SmallPressable";

export interface CheckboxProps {
  value?: boolean;
  disabled?: boolean;
  onValueChange?: (value: boolean) => void;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  testID?: string;
}

const box = "h-6 w-6 items-center justify-center rounded border-2 border-neutral-300";
const Mark = () => <Check strokeWidth={2.5} {...tw`h-6 w-6 text-primary`} />;

/** Just the picture of a checkbox, for a row that can be pressed as a whole. */
export const CheckboxPicture = ({ value }: Pick<CheckboxProps, "value">) => (
  <View style={tw`${box}`}>{value && <Mark />}</View>
);

export function Checkbox({
  value = false,
  disabled = false,
  onValueChange,
  style,
  ...props
}: CheckboxProps) {
  return (
    <SmallPressable
      {...props}
      room={12}
      role="checkbox"
      aria-checked={value}
      disabled={disabled}
      onPress={() => onValueChange?.(!value)}
      style={[tw`${box}`, style]}
    >
      {value && <Mark />}
    </SmallPressable>
  );
}
