import { styleFromInputState } from "@tarvik/theme/interactionStyles";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import ChevronDown from "lucide-react-native/icons/chevron-down";
import { useEffect, useRef, useState, type ReactNode } from "react";
import {
  Dimensions,
  Pressable,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from "react-native";

import { useFieldButtonTexts } from "./Form";
import { InputFace } from "./InputFace";
import { inputLook } from "./inputLook";
import { Picker, type PickerProps, type SelectOption } from "./Picker";
import { useHover } from "./useHover";

export interface SelectProps<Value> extends Pick<
  PickerProps<Value>,
  | "mode"
  | "searchable"
  | "initialNumToRender"
  | "showDropdownFooter"
  | "showDialogFooter"
  | "renderItem"
  | "headerStyle"
  | "headerTitleStyle"
  | "doneString"
  | "cancelString"
  | "titleString"
  | "searchPlaceholder"
> {
  options?: SelectOption<Value>[];
  /** The selected option. Update it in `onChange`, or the field goes on showing the old one. */
  value?: SelectOption<Value>;
  /** Shown instead of `value` in the first frame. */
  defaultValue?: SelectOption<Value>;
  onChange?: (option: SelectOption<Value>) => void;
  onOpen?: () => void;
  onDone?: (selection?: SelectOption<Value>) => void;
  onDismiss?: (selection?: SelectOption<Value>) => void;
  disabled?: boolean;
  closeOnChange?: boolean;
  placeholder?: string;
  /** Renders the field. If this returns nothing, there is the standard field. */
  selectFieldComponent?: (open: boolean) => ReactNode;
  dropdownAlignment?: "left" | "right";
  inputStyle?: StyleProp<TextStyle>;
  selectStyle?: StyleProp<ViewStyle>;
  pressableStyle?: StyleProp<ViewStyle>;
  dropdownStyle?: StyleProp<ViewStyle>;
}

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

const LIST_HEIGHT = 192;

function dropdownPlace({ x, y, width, height }: Box, searchable: boolean, alignRight: boolean) {
  const side = alignRight ? { right: Dimensions.get("window").width - x - width } : { left: x };
  return searchable
    ? { ...side, width, top: y, maxHeight: LIST_HEIGHT + height }
    : {
        ...side,
        width,
        top: y + height,
        maxHeight: LIST_HEIGHT,
        borderTopWidth: 0,
        borderTopLeftRadius: 0,
        borderTopRightRadius: 0,
      };
}

const look = { ...inputLook, focused: tw`border-neutral-300` };
const squareFoot = { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 };

/** A field that shows the chosen option and opens the list of them. */
export function Select<Value>({
  options = [],
  value,
  defaultValue,
  onChange,
  onOpen,
  onDone,
  onDismiss,
  disabled = false,
  mode = "dialog",
  searchable = false,
  closeOnChange = true,
  placeholder,
  searchPlaceholder = "Search...",
  doneString = "Done",
  cancelString = "Cancel",
  initialNumToRender = 10,
  showDropdownFooter = false,
  selectFieldComponent,
  dropdownAlignment = "left",
  inputStyle,
  selectStyle,
  pressableStyle,
  dropdownStyle,
  ...pickerProps
}: SelectProps<Value>) {
  const field = useRef<View>(null);
  const hovered = useHover(field);
  const [open, setOpen] = useState(false);
  const [box, setBox] = useState<Box>({ x: 0, y: 0, width: 0, height: 0 });
  const [isFirstDrawing, setFirstDrawing] = useState(defaultValue !== undefined);
  const shown = isFirstDrawing ? (defaultValue ?? value) : value;
  const fieldTexts = useFieldButtonTexts(shown?.label ?? placeholder);

  useEffect(() => {
    if (!isFirstDrawing) return;
    const frame = requestAnimationFrame(() => setFirstDrawing(false));
    return () => cancelAnimationFrame(frame);
  }, [isFirstDrawing]);

  const openList = () => {
    const show = () => {
      setOpen(true);
      onOpen?.();
    };
    // Only a dropdown is placed next to its field.
    if (mode !== "dropdown") return show();
    field.current?.measureInWindow((x, y, width, height) => {
      const page = Dimensions.get("window").width;
      // If the field is on a later page of a horizontal pager, `x` includes the pages before it.
      setBox({ x: x > page ? x % page : x, y, width, height });
      show();
    });
  };
  const close = (report?: (selection?: SelectOption<Value>) => void, selection = shown) => {
    setOpen(false);
    report?.(selection);
  };

  const hangsUnder = open && mode === "dropdown" && !searchable;
  const customField = selectFieldComponent?.(open);

  return (
    <View style={selectStyle}>
      <Pressable
        ref={field}
        accessibilityRole="button"
        aria-expanded={open}
        {...fieldTexts}
        disabled={disabled}
        onPress={openList}
        style={[tw`rounded-lg`, pressableStyle]}
      >
        {customField || (
          <InputFace
            value={shown?.label}
            placeholder={placeholder}
            placeholderTextColor={theme.color("neutral-800")}
            style={[
              styleFromInputState<TextStyle>(look, { focused: open, hovered, disabled }, [
                tw`pr-10`,
                inputStyle,
              ]),
              hangsUnder && squareFoot,
            ]}
          >
            <View style={tw`absolute inset-y-0 right-4 justify-center`}>
              <ChevronDown
                {...tw`h-5 w-5 ${hangsUnder || disabled ? "text-neutral-900" : "text-black"}`}
              />
            </View>
          </InputFace>
        )}
      </Pressable>
      <Picker<Value>
        {...(pickerProps as Partial<PickerProps<Value>>)}
        {...{ mode, options, searchable, searchPlaceholder, doneString, cancelString }}
        {...{ initialNumToRender, showDropdownFooter }}
        isMultiSelect={false}
        visible={open}
        selectedValue={shown}
        onChange={(option) => {
          onChange?.(option);
          if (closeOnChange) close(onDismiss, option);
        }}
        onDone={() => close(onDone)}
        onDismiss={() => close(onDismiss)}
        dropdownViewStyle={[
          dropdownPlace(box, searchable, dropdownAlignment === "right"),
          dropdownStyle,
        ]}
      />
    </View>
  );
}
