import { tw } from "@tarvik/theme/tw";
import { Pressable, type StyleProp, type ViewStyle } from "react-native";

import { PaypalLogo } from "./PaypalLogo";

interface PaypalButtonProps {
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The app's own PayPal button, in the colours that PayPal asks for. */
export function PaypalButton({ onPress, disabled = false, style }: PaypalButtonProps) {
  return (
    <Pressable
      accessibilityLabel="PayPal"
      accessibilityRole="button"
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        tw`h-12 w-full items-center justify-center rounded-md`,
        { backgroundColor: disabled ? "#E5E7EB" : pressed ? "#F2BA37" : "#FFC439" },
        style,
      ]}
    >
      {!disabled && <PaypalLogo width={69} height={22} />}
    </Pressable>
  );
}
