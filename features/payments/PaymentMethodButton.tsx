import { Label2 } from "@tarvik/rn-components/typography";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import { Pressable, View, type StyleProp, type ViewStyle } from "react-native";

import { CardIcon } from "./CardIcon";
import { usePaymentMethodLabel } from "./usePaymentMethodLabel";

export interface PaymentMethodButtonProps {
  brand: string;
  last4: string | null;
  /** Without this, the row can't be pressed. */
  onPress?: () => void;
  viewStyle?: StyleProp<ViewStyle>;
}

export function PaymentMethodButton({
  brand,
  last4,
  onPress,
  viewStyle,
}: PaymentMethodButtonProps) {
  const label = usePaymentMethodLabel(brand, last4);
  const content = (
    <>
      <CardIcon brand={brand} width={24} height={24} />
      <Label2 numberOfLines={1} style={tw`ml-2 shrink text-black`}>
        {label}
      </Label2>
    </>
  );
  if (!onPress) return <View style={[tw`flex-row items-center`, viewStyle]}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      hitSlop={10}
      onPress={onPress}
      style={({ pressed }) => [
        tw`min-h-6 flex-row items-center ${pressed ? "opacity-60" : ""}`,
        viewStyle,
      ]}
    >
      {content}
      <ChevronRight size={16} color={theme.color("black")} style={tw`ml-1`} />
    </Pressable>
  );
}
