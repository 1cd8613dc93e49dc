import { styleFromInputState } from "@tarvik/theme/interactionStyles";
import { useImperativeHandle, useRef, useState } from "react";
import type { StyleProp, TextInput as PlatformTextInput, TextStyle } from "react-native";

import { useFieldTexts } from "./Form";
import { inputLook } from "./inputLook";
import { TextInput, type TextInputProps } from "./TextInput";
import { useHover } from "./useHover";

export interface InputProps extends Omit<TextInputProps, "style" | "editable"> {
  disabled?: boolean;
  inputStyle?: StyleProp<TextStyle>;
}

export function Input({
  ref,
  disabled = false,
  inputStyle,
  onFocus,
  onBlur,
  ...props
}: InputProps) {
  const field = useRef<PlatformTextInput>(null);
  useImperativeHandle(ref, () => field.current!);
  const hovered = useHover(field);
  const [focused, setFocused] = useState(false);
  return (
    <TextInput
      {...useFieldTexts()}
      {...props}
      ref={field}
      editable={!disabled}
      onFocus={(event) => {
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        onBlur?.(event);
      }}
      style={styleFromInputState<TextStyle>(inputLook, { focused, hovered, disabled }, inputStyle)}
    />
  );
}
