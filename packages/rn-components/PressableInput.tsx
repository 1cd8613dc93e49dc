import { styleFromInputState } from "@tarvik/theme/interactionStyles";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { useRef } from "react";
import { Pressable, type StyleProp, type TextStyle, type View } from "react-native";

import { useFieldButtonTexts } from "./Form";
import { InputFace, type InputFaceProps } from "./InputFace";
import { inputLook } from "./inputLook";
import { useHover } from "./useHover";

export interface PressableInputProps extends Omit<
  InputFaceProps,
  "style" | "placeholderTextColor" | "onPress"
> {
  onPress?: () => void;
  disabled?: boolean;
  /** Whether the picker, calendar or sheet of this field is open. */
  focused?: boolean;
  /** The name of a colour in the theme. */
  placeholderTextColor?: string;
  inputStyle?: StyleProp<TextStyle>;
}

const look = {
  ...inputLook,
  disabled: tw`border-neutral-300 bg-neutral-100 text-neutral-700 opacity-100`,
  focused: tw`border-neutral-300 text-neutral-300`,
};

/** A button that looks like a text field. It opens a picker, a calendar or a sheet. */
export function PressableInput({
  onPress,
  disabled = false,
  focused = false,
  placeholder,
  placeholderTextColor,
  value = "",
  inputStyle,
  ...props
}: PressableInputProps) {
  const view = useRef<View>(null);
  const hovered = useHover(view);
  const fieldTexts = useFieldButtonTexts(value || placeholder);
  return (
    <Pressable
      ref={view}
      accessibilityRole="button"
      {...fieldTexts}
      aria-expanded={focused}
      disabled={disabled}
      onPress={onPress}
      style={tw`rounded-lg`}
    >
      <InputFace
        value={value}
        placeholder={placeholder}
        placeholderTextColor={theme.color(placeholderTextColor || "neutral-800")}
        style={styleFromInputState<TextStyle>(look, { focused, hovered, disabled }, inputStyle)}
        {...props}
      />
    </Pressable>
  );
}
