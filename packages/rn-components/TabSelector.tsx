import { tw } from "@tarvik/theme/tw";
import type { ComponentType } from "react";
import { View, type StyleProp, type ViewStyle } from "react-native";

import { SmallPressable } from "./SmallPressable";
import { Paragraph1 } from "./typography";

export interface TabSelectorItem<Value extends string | number = string> {
  icon?: ComponentType<any>;
  text: string;
  value: Value;
}

export interface TabSelectorProps<Value extends string | number = string> {
  items: TabSelectorItem<Value>[];
  activeItem?: Value;
  onSelect: (value: Value) => void;
  style?: StyleProp<ViewStyle>;
}

export function TabSelector<Value extends string | number>({
  items,
  activeItem,
  onSelect,
  style,
}: TabSelectorProps<Value>) {
  return (
    <View
      accessibilityRole="tablist"
      style={[tw`w-full flex-row rounded-lg bg-neutral-200 p-1`, style]}
    >
      {items.map(({ icon: Icon, text, value }) => {
        const active = value === activeItem;
        return (
          <SmallPressable
            key={value}
            accessibilityRole="tab"
            aria-selected={active}
            room={4}
            onPress={() => onSelect(value)}
            style={tw`flex-1 flex-row items-center justify-center rounded-lg border border-neutral-300 p-[6px] ${active ? "bg-white" : ""}`}
          >
            <Paragraph1
              numberOfLines={1}
              style={tw`shrink text-primary ${active ? "font-semibold" : ""}`}
            >
              {text}
            </Paragraph1>
            {Icon && <Icon {...tw`h-5 w-5 text-primary`} style={tw`ml-2 shrink-0`} />}
          </SmallPressable>
        );
      })}
    </View>
  );
}
