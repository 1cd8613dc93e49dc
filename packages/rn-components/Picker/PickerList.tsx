import { useState } from "react";
import { FlatList, type StyleProp, type ViewStyle } from "react-native";

import { ItemSeparatorComponent } from "./PickerRow";
import { rowLayout, type PickerMode } from "./pickerState";
import type { PickerListProps } from "./pickerTypes";

// Known to browsers, not to the platform's types.
const listRole = { role: "listbox" } as object;

interface Props<Value> extends Pick<
  PickerListProps<Value>,
  "label" | "options" | "renderRow" | "initialNumToRender" | "initialScrollIndex"
> {
  mode: PickerMode;
  style?: StyleProp<ViewStyle>;
}

/** The rows of a picker, opening at the selected one. */
export function PickerList<Value>({
  mode,
  label,
  options,
  renderRow,
  initialNumToRender,
  initialScrollIndex,
  style,
}: Props<Value>) {
  // Searching moves the selected row about; the list jumps to it at its opening only.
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
      // Rows are cheap and of known height: draw far enough ahead that a fling meets no gap.
      windowSize={15}
      maxToRenderPerBatch={20}
      removeClippedSubviews={false}
      {...listRole}
      accessibilityLabel={label}
      style={style}
    />
  );
}
