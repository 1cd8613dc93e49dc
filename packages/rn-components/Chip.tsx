import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import type { StyleProp, TextStyle, ViewStyle } from "react-native";

import { chosenState } from "./chosenState";
import { SmallPressable } from "./SmallPressable";
import { Label2 } from "./typography";

export interface ChipProps {
  children?: ReactNode;
  onPress?: () => void;
  isSelected?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Shown before the content. */
  icon?: ReactNode;
  /** "none" is for chips that can't be pressed. */
  pointerEvents?: "auto" | "none";
  testID?: string;
}

export function Chip({
  children,
  onPress,
  isSelected,
  style,
  textStyle,
  icon,
  pointerEvents = "auto",
  testID,
}: ChipProps) {
  const isControl = pointerEvents === "auto";
  return (
    <SmallPressable
      testID={testID}
      accessible={isControl}
      role={isControl ? "button" : undefined}
      {...(isControl && chosenState(isSelected))}
      tabIndex={isControl ? 0 : -1}
      room={4}
      onPress={onPress}
      style={[
        tw`max-w-full flex-row items-center self-start border px-4 py-2`,
        isSelected ? tw`border-primary bg-primary-100` : tw`border-neutral-300`,
        tw`rounded-full`,
        { pointerEvents },
        style,
      ]}
    >
      {icon}
      <Label2
        selectable={false}
        style={[tw`shrink text-center leading-5`, isSelected && tw`text-primary`, textStyle]}
      >
        {children}
      </Label2>
    </SmallPressable>
  );
}
