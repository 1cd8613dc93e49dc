import { Label1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import type { ComponentType } from "react";
import { Pressable, type StyleProp, type ViewStyle } from "react-native";

export interface AuthWithButtonProps {
  Icon: ComponentType<{ width: number; height: number }>;
  label: string;
  /** "xs" shows the icon alone. */
  size?: string;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function AuthWithButton({ Icon, label, size, onPress, style }: AuthWithButtonProps) {
  const isCompact = size === "xs";
  const iconSize = isCompact ? 32 : 24;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [
        tw`min-h-12 flex-row items-center justify-center gap-3 rounded-full border border-neutral-300 px-5`,
        tw`${isCompact ? "shrink" : "w-full"} ${pressed ? "bg-neutral-100" : "bg-white"}`,
        style,
      ]}
    >
      <Icon width={iconSize} height={iconSize} />
      {!isCompact && label ? (
        <Label1 selectable={false} style={tw`font-bold text-black`}>
          {label}
        </Label1>
      ) : null}
    </Pressable>
  );
}
