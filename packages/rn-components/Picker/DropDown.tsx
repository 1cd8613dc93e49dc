import { tw } from "@tarvik/theme/tw";
import { useState } from "react";
import { Pressable, View, type StyleProp, type ViewStyle } from "react-native";

import { ModalBackdrop } from "../ModalBackdrop";
import { OverlayWindow } from "../OverlayWindow";
import { Text } from "../Text";
import { TextInput } from "../TextInput";
import { PickerList } from "./PickerList";
import type { PickerListProps } from "./pickerTypes";

interface DropDownProps<Value> extends PickerListProps<Value> {
  cancelString?: string;
  /** The position of the box in the window. */
  dropdownViewStyle?: StyleProp<ViewStyle>;
}

/** Shows the list in a box at the field that has opened it. */
export function DropDown<Value>(props: DropDownProps<Value>) {
  const { visible, onDismiss } = props;
  return (
    <OverlayWindow
      shown={visible}
      active={visible}
      accessibilityLabel={props.label}
      onRequestClose={onDismiss}
    >
      <ModalBackdrop visible={visible} transparent onPress={onDismiss} />
      <Box {...props} />
    </OverlayWindow>
  );
}

function Box<Value>({ cancelString, dropdownViewStyle, ...list }: DropDownProps<Value>) {
  const [firstSearch] = useState(list.search);
  return (
    <View
      style={[
        tw`absolute overflow-hidden rounded-md border border-neutral-300 bg-white shadow-md`,
        dropdownViewStyle,
      ]}
    >
      {list.searchable && (
        <TextInput
          autoFocus
          defaultValue={firstSearch}
          onChangeText={list.onSearch}
          onSubmitEditing={list.onSearchSubmit}
          placeholder={list.searchPlaceholder}
          accessibilityLabel={list.searchPlaceholder}
          returnKeyType="done"
          autoCapitalize="none"
          autoComplete="off"
          autoCorrect={false}
          style={tw`h-12 w-full border-b border-neutral-300 px-4 text-sm`}
        />
      )}
      {list.options.length > 0 && <PickerList mode="dropdown" {...list} style={tw`shrink`} />}
      {list.showFooter && (
        <View style={tw`flex-row justify-between border-t border-neutral-300`}>
          <FooterButton text={list.doneString} primary onPress={list.onDone} />
          <FooterButton text={cancelString} onPress={list.onDismiss} />
        </View>
      )}
    </View>
  );
}

interface FooterButtonProps {
  text?: string;
  primary?: boolean;
  onPress?: () => void;
}

function FooterButton({ text, primary, onPress }: FooterButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={(state) => [
        tw`px-5 py-4`,
        (state as { hovered?: boolean }).hovered && tw`bg-neutral-100`,
        state.pressed && tw`bg-primary-100`,
      ]}
    >
      <Text style={tw`text-sm font-semibold ${primary ? "text-primary" : ""}`}>{text}</Text>
    </Pressable>
  );
}
