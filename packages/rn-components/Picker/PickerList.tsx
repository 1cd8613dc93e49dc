import { useState } from "react";
import { FlatList, type StyleProp, type ViewStyle } from "react-native";

import { ItemSeparatorComponent } from "./PickerRow";
import { rowLayout, type PickerMode } from "./pickerState";
import type { PickerListProps } from "./pickerTypes";

// Browsers know this role, but React Native's types lack it.
const listRole = { role: "listbox" } as object;

interface Props<Value> extends Pick<
  PickerListProps<Value>,
  "label" | "options" | "renderRow" | "initialNumToRender" | "initialScrollIndex"
> {
  mode: PickerMode;
  style?: StyleProp<ViewStyle>;
}

/** The list of a picker. It starts at the selected row. */
export function PickerList<Value>({
  mode,
  label,
  options,
  renderRow,
  initialNumToRender,
  initialScrollIndex,
  style,
}: Props<Value>) {
  // The list only scrolls to the selected row when it opens, not when a search moves that row.
  const [openAt] = useState(initialScrollIndex);
  return (
    <FlatList
      data={options}
      renderItem={({ item }) => renderRow(item)}
      keyExtractor={({ id }) => id}
      getItemLayout={(_, index) => rowLayout(mode, index)}
      initialNumToRender={initialNumToRender}
      initialScrollIndex={openAt || undefined}
      ItemSeparatorComponent={ItemSeparatorComponent}
      keyboardShouldPersistTaps="handled"
      // Render many rows in advance, so that fast scrolling shows no gaps.
      windowSize={15}
      maxToRenderPerBatch={20}
      removeClippedSubviews={false}
      {...listRole}
      accessibilityLabel={label}
      style={style}
    />
  );
}
