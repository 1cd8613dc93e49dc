import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type ViewStyle } from "react-native";

import { Chip } from "./Chip";

export interface ChipItem<Value = string> {
  label: ReactNode;
  value: Value;
}

export interface ChipGroupProps<Value> {
  items?: ChipItem<Value>[];
  isMultiSelect?: boolean;
  values?: Value[];
  onSelect: (values: Value[]) => void;
  style?: StyleProp<ViewStyle>;
}

/** Returns the selected values after a press, or nothing if they don't change. */
function pressChip<Value>(values: Value[], value: Value, isMultiSelect: boolean) {
  const selected = values.includes(value);
  if (!isMultiSelect) return selected ? undefined : [value];
  return selected ? values.filter((other) => other !== value) : [...values, value];
}

export function ChipGroup<Value>({
  items = [],
  isMultiSelect = false,
  values = [],
  onSelect,
  style,
}: ChipGroupProps<Value>) {
  return (
    <View style={[tw`flex-row flex-wrap gap-3`, style]}>
      {items.map(({ label, value }, index) => (
        <Chip
          key={index}
          isSelected={values.includes(value)}
          onPress={() => {
            const next = pressChip(values, value, isMultiSelect);
            if (next) onSelect(next);
          }}
        >
          {label}
        </Chip>
      ))}
    </View>
  );
}
