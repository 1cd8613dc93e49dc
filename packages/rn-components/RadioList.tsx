import { tw } from "@tarvik/theme/tw";
import type { ReactElement } from "react";
import { Pressable, View, type StyleProp, type ViewStyle } from "react-native";

import { withIconLook } from "./iconElement";
import { RadioMark } from "./Radio";
import { Paragraph2 } from "./typography";

export interface RadioListOption {
  id: string;
  label: string;
  /** This row is the selected one. */
  value: boolean;
  icon: ReactElement;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export interface RadioListProps {
  options: RadioListOption[];
  style?: StyleProp<ViewStyle>;
}

export function RadioList({ options, style }: RadioListProps) {
  return (
    <View role="radiogroup" style={[tw`flex flex-col gap-4`, style]}>
      {options.map((option) => (
        <RadioListItem key={option.id} {...option} />
      ))}
    </View>
  );
}

export function RadioListItem({ id, label, value, icon, onPress, style }: RadioListOption) {
  return (
    <Pressable
      id={id}
      testID={id}
      role="radio"
      aria-checked={value}
      onPress={onPress}
      style={[
        tw`min-h-[48px] flex-row items-center justify-between rounded-lg border px-4 py-2`,
        tw`${value ? "border-primary" : "border-neutral-300"}`,
        style,
      ]}
    >
      <RadioMark value={value} />
      <Paragraph2
        style={tw`mx-3 w-full flex-1 text-left text-black ${value ? "font-semibold" : ""}`}
      >
        {label}
      </Paragraph2>
      {withIconLook(icon, tw`h-8 w-8`)}
    </Pressable>
  );
}
