import type { ReactElement } from "react";
import type { StyleProp, TextStyle, ViewStyle } from "react-native";

import type { PickerMode, SelectOption } from "./pickerState";

export interface PickerRowProps<Value> {
  item: SelectOption<Value>;
  isSelected: boolean;
  itemPress: (item: SelectOption<Value>) => void;
  mode?: PickerMode;
}

export type RenderPickerRow<Value> = (row: PickerRowProps<Value>) => ReactElement;

/** What the dialog and the dropdown get from the picker. */
export interface PickerListProps<Value> {
  /** Names the list for screen readers. */
  label?: string;
  visible: boolean;
  options: SelectOption<Value>[];
  renderRow: (item: SelectOption<Value>) => ReactElement;
  initialNumToRender: number;
  /** Index of the selected row among the options shown. */
  initialScrollIndex: number;
  search: string;
  onSearch: (text: string) => void;
  onSearchSubmit: () => void;
  searchable?: boolean;
  searchPlaceholder?: string;
  showFooter?: boolean;
  onDone?: () => void;
  onDismiss?: () => void;
  doneString?: string;
}

export interface PickerDialogStyles {
  headerStyle?: StyleProp<ViewStyle>;
  headerTitleStyle?: StyleProp<TextStyle>;
  dialogModalStyle?: StyleProp<ViewStyle>;
}
