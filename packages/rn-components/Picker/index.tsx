import { useMemo, useState } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import { useFieldTexts } from "../Form";
import { lightImpact } from "../lightImpact";
import { Dialog } from "./Dialog";
import { DropDown } from "./DropDown";
import { defaultRenderItem } from "./PickerRow";
import { filterOptions, toggleOption, type PickerMode, type SelectOption } from "./pickerState";
import type { PickerDialogStyles, RenderPickerRow } from "./pickerTypes";

export { makeOption, type PickerMode, type SelectOption } from "./pickerState";
export type { PickerRowProps } from "./pickerTypes";

interface PickerBaseProps<Value> extends PickerDialogStyles {
  visible: boolean;
  options: SelectOption<Value>[];
  onDone?: () => void;
  onDismiss?: () => void;
  mode?: PickerMode;
  /** "slideIn" is the panel from the bottom, anything else the centred card. */
  dialogMode?: string;
  searchable?: boolean;
  initialNumToRender?: number;
  renderItem?: RenderPickerRow<Value>;
  showDropdownFooter?: boolean;
  /** By default, a dialog has a footer if it has no search field. */
  showDialogFooter?: boolean;
  doneString?: string;
  cancelString?: string;
  titleString?: string;
  searchPlaceholder?: string;
  dropdownViewStyle?: StyleProp<ViewStyle>;
}

interface SingleSelection<Value> {
  isMultiSelect?: false;
  selectedValue?: SelectOption<Value>;
  onChange?: (selection: SelectOption<Value>) => void;
}

interface MultipleSelection<Value> {
  isMultiSelect: true;
  selectedValue?: SelectOption<Value>[];
  onChange?: (selection: SelectOption<Value>[]) => void;
}

export type PickerProps<Value> = PickerBaseProps<Value> &
  (SingleSelection<Value> | MultipleSelection<Value>);

/** A list of options to choose from, in a dialog or in a box under its field. */
export function Picker<Value>(props: PickerProps<Value>) {
  const {
    visible,
    options,
    onDone,
    onDismiss,
    mode,
    dialogMode = "slideIn",
    initialNumToRender = 8,
    renderItem = defaultRenderItem,
    showDropdownFooter,
    showDialogFooter,
    cancelString,
    titleString,
    dropdownViewStyle,
    headerStyle,
    headerTitleStyle,
    dialogModalStyle,
  } = props;
  const [search, setSearch] = useState("");
  const found = useMemo(() => filterOptions(options, search), [options, search]);
  const selected = [props.selectedValue ?? []].flat() as SelectOption<Value>[];
  const isSelected = ({ id }: SelectOption<Value>) => selected.some((option) => option.id === id);

  const press = (option: SelectOption<Value>) => {
    if (props.isMultiSelect) props.onChange?.(toggleOption(selected, option));
    else props.onChange?.(option);
    lightImpact();
  };

  const submitSearch = () => {
    const first = found.find(({ disabled }) => !disabled);
    if (first && props.isMultiSelect) props.onChange?.([first]);
    else if (first && !props.isMultiSelect) props.onChange?.(first);
    onDone?.();
  };

  const fieldLabel = useFieldTexts().accessibilityLabel;
  const list = {
    label: titleString || fieldLabel || props.searchPlaceholder,
    visible,
    options: found,
    renderRow: (item: SelectOption<Value>) =>
      renderItem({ item, isSelected: isSelected(item), itemPress: press, mode }),
    initialNumToRender,
    initialScrollIndex: Math.max(0, found.findIndex(isSelected)),
    search,
    onSearch: setSearch,
    onSearchSubmit: submitSearch,
    searchable: props.searchable,
    searchPlaceholder: props.searchPlaceholder,
    doneString: props.doneString,
    onDone,
    onDismiss,
  };

  return mode === "dropdown" ? (
    <DropDown {...list} showFooter={showDropdownFooter} {...{ cancelString, dropdownViewStyle }} />
  ) : (
    <Dialog
      {...list}
      showFooter={showDialogFooter}
      {...{ dialogMode, titleString, headerStyle, headerTitleStyle, dialogModalStyle }}
    />
  );
}
